import { startVitest } from 'vitest/node';

// One closing line for the rules and the journeys together, after everything else has been printed.
const vitest = await startVitest('test', process.argv.slice(2), { run: true });
const modules = vitest.state.getTestModules();
const tests = modules.flatMap((module) => [...module.children.allTests()]);
const passed = tests.filter((test) => test.result().state === 'passed').length;
const failedTests = tests.filter((test) => test.result().state === 'failed').length;
// A file that can't be loaded, a hook that throws and an error outside of any test are failures too.
const brokenModules = modules.filter((module) => module.errors().length > 0).length;
const failed = failedTests + brokenModules + vitest.state.getUnhandledErrors().length;
await vitest.close();

console.log(`${passed} passed, ${failed} failed`);
process.exit(failed > 0 || passed === 0 || process.exitCode ? 1 : 0);
