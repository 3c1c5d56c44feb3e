import type { ComponentChildren } from 'preact';
import { Page } from '../ui/Page.tsx';

/** The step pages of the registration bring no surface or title bar of their own. */
export const RegistrationShellFrame = ({ children }: { children: ComponentChildren }) => <Page>{children}</Page>;
