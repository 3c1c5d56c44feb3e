import { Stethoscope } from 'lucide-preact';
import { render } from 'preact';
import { useState } from 'preact/hooks';
import { VList } from 'virtua';
import '../ui/theme.css';

function App() {
  const [taps, setTaps] = useState(0);
  return (
    <main class="p-15 text-16">
      <button type="button" class="h-44 rounded-8 bg-sky-600 px-15 text-white" onClick={() => setTaps(taps + 1)}>
        岚岫通 {taps}
      </button>
      <Stethoscope size={24} />
      <VList style={{ height: 300 }}>
        {Array.from({ length: 1000 }, (_, row) => (
          <div key={row} class="h-44" data-job-card>
            护士 {row}
          </div>
        ))}
      </VList>
    </main>
  );
}

render(<App />, document.getElementById('app')!);
