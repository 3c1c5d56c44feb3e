import { showModalSheet } from '../ui/sheet.tsx';
import { type Payment, playVendors } from './vendorsInBrowser.ts';

const ends: [Payment, label: string][] = [
  ['paid', '确认支付'],
  ['unanswered', '支付，但应用收不到结果'],
  ['failed', '支付失败'],
  ['cancelled', '取消支付'],
];

// A browser has no other app that takes money: a sheet asks how it should go in its place.
playVendors(async ({ payer, name, yuan }) => {
  const end = await showModalSheet<Payment>(
    (close) => (
      <>
        <header class="pt-20 pb-12 text-center">
          <p class="text-13 text-secondary">
            {payer} · {name}
          </p>
          <p class="mt-6 text-28 font-bold">¥{yuan.toFixed(2)}</p>
        </header>
        {ends.map(([one, label]) => (
          <button key={one} type="button" class="sheet-row border-t border-second" onClick={() => close(one)}>
            {label}
          </button>
        ))}
      </>
    ),
    { label: payer },
  );
  return end ?? 'cancelled';
});
