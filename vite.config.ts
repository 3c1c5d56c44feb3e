import tailwindcss from '@tailwindcss/vite';
import { defineConfig, type Plugin } from 'vite';
import app from './package.json' with { type: 'json' };

/** The launch cover has its own: in the head, the app's would hold up the first frame. */
const stylesBelowCover: Plugin = {
  name: 'styles-below-cover',
  transformIndexHtml: {
    order: 'post',
    handler: (html) => html.replace(/( *<link rel="stylesheet".*\n)([\s\S]*?)( *<div id="app">)/, '$2$1$3'),
  },
};

/** All styles are there from the start, and scripts lie on the phone: a page's code has nothing to wait for. */
const plainImports: Plugin = {
  name: 'plain-imports',
  enforce: 'pre',
  load: { filter: { id: /vite\/preload-helper/ }, handler: () => 'export const __vitePreload = (load) => load();' },
};

export default defineConfig({
  plugins: [tailwindcss(), stylesBelowCover, plainImports],
  define: { __APP_VERSION__: JSON.stringify(app.version) },
  // Also while it is written the app suits the oldest engine.
  css: { transformer: 'lightningcss' },
  build: {
    target: 'chrome106',
    // A page with styles of its own would wait for them before its script is even asked for.
    cssCodeSplit: false,
    modulePreload: false,
    // Libraries mark files with "use client", which means nothing here.
    rolldownOptions: {
      checks: { moduleLevelDirective: false },
      output: {
        // The candidate's home opens with the app: one file in place of twenty is smaller, and sooner there.
        codeSplitting: {
          groups: [
            { name: 'start', tags: ['$initial'], priority: 2 },
            {
              name: 'home',
              test: /src[\\/](jobs[\\/](CandidateJobsTab|startFeed)|app[\\/]shells[\\/]CandidateMainShell)/,
              priority: 1,
            },
            // What each room shows to the others: a dozen lists of a few lines.
            { name: 'locationPages', test: /src[\\/]((\w+[\\/]){1,2}pages\.ts$|app[\\/]locationPages)/ },
          ],
        },
      },
    },
  },
  // Libraries made for React run on Preact; tsconfig.json says the same for their types.
  resolve: { alias: { 'react-dom': 'preact/compat', react: 'preact/compat' }, dedupe: ['preact'] },
  optimizeDeps: {
    // A fixed list: a package found late would reload the page in the middle of a picture or a journey.
    noDiscovery: true,
    include: [
      'preact',
      'preact/hooks',
      'preact/compat',
      'preact/jsx-runtime',
      'preact/jsx-dev-runtime',
      'lucide-preact',
      'virtua',
      'jsqr',
    ],
  },
});
