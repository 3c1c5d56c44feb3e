import preact from '@preact/preset-vite';
import tailwindcss from '@tailwindcss/vite';
import { defineConfig } from 'vite';

export default defineConfig({
  plugins: [preact(), tailwindcss()],
  build: { target: 'chrome111' },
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
    ],
  },
});
