import { Icon, type IconName, iconNames } from '../../ui/Icon.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { Sample } from './Sample.tsx';

const press = () => new Promise((done) => setTimeout(done, 1000));

export function PieceSection() {
  return (
    <>
      <Sample name="Buttons">
        <ThemedButton label="立即投递" onClick={press} class="w-full" />
        <ThemedButton label="立即投递" class="w-full" />
        <ThemedButton kind="outlined" label="在线沟通" onClick={press} />
        <ThemedButton kind="outlined" label="在线沟通" />
        <ThemedButton background="#ff7e3a" label="开通会员" onClick={press} />
      </Sample>
      <Sample name="Icons">
        {iconNames.map((name: IconName) => (
          <div key={name} class="w-64 flex flex-col items-center gap-4 text-10 text-tertiary">
            <Icon name={name} size={24} class="text-primary" />
            {name}
          </div>
        ))}
      </Sample>
    </>
  );
}
