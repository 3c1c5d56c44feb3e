/*
 * Runs the package check of prepare.mjs as a command of its own.
 */
import { installPackages } from './prepare.mjs';

installPackages();
