/*
 * Collects the smaller visual parts, such as buttons, tabs, charts, a drawn poster and icons, with
 * sample data that includes awkward values. Most parts are plain markup with fixed input. Two need
 * more: the tabs share one index between the bar and the pages, and the poster is painted by hand
 * on a canvas after it has been mounted.
 */
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { JobViewTrendChart } from '../../subjects/jobs/JobViewTrendChart.tsx';
import { AppTabBar, type FollowTabs } from '../../ui/AppTabBar.tsx';
import { CollapsibleSection } from '../../ui/CollapsibleSection.tsx';
import { firstIcons, Icon, type IconName } from '../../ui/Icon.tsx';
import { KeepAliveTabs } from '../../ui/KeepAliveTabs.tsx';
import { laterIcons } from '../../ui/laterIcons.ts';
import { GaugeArc, ScoreRing, TriangleChart } from '../../ui/painters.tsx';
import { drawPosterSummary, drawPosterTagRow, drawPosterText } from '../../ui/poster.ts';
import { ScanWindowOverlay } from '../../ui/ScanWindowOverlay.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { TrendBarChart } from '../../ui/TrendBarChart.tsx';
import { Sample } from './Sample.tsx';

/**
 * Settles after a second, so a button that awaits its handler has a wait to show. The promise must
 * be returned for that to work.
 */
const press = () => new Promise((done) => setTimeout(done, 1000));

/**
 * Labels, page count and page content all come from this list, so a tab can't be added without its
 * page.
 */
const cities = ['最新职位', '杭州', '宁波', '温州', '公开招聘', '三甲医院', '规培基地'];

function Tabs() {
  const [index, setIndex] = useState(0);
  // A ref, not state, because onMove reports positions while the pages move; passing them straight
  // to the bar spares a render of this component for each one. The optional call covers the time
  // when no function has been set.
  const follow = useRef<FollowTabs>(null);
  return (
    <div class="w-full">
      <AppTabBar tabs={cities} index={index} onTap={setIndex} follow={follow} bottomLine />
      <div class="h-80">
        <KeepAliveTabs
          index={index}
          onIndexChange={setIndex}
          onMove={(place) => follow.current?.(place)}
          count={cities.length}
        >
          {(i) => <p class="p-20 text-secondary">{cities[i]}</p>}
        </KeepAliveTabs>
      </div>
    </div>
  );
}

/** 750 pixels wide, shown at half its size. */
function Poster() {
  const view = useRef<HTMLCanvasElement>(null);
  // Runs after the canvas is in the document but before the browser paints, so the empty canvas
  // isn't seen first. The empty dependency list makes it draw once per mount.
  useLayoutEffect(() => {
    const canvas = view.current?.getContext('2d');
    // Stops quietly if the canvas isn't mounted or gives no 2D context.
    if (!canvas) return;
    // A canvas starts out transparent, so the white ground has to be laid before any text. The
    // rectangle is taller than the canvas, and what falls outside is clipped.
    canvas.fillStyle = '#ffffff';
    canvas.fillRect(0, 0, 750, 600);
    drawPosterText(canvas, '重症医学科护士', '#222222', 75, 40, 40, { bold: true, width: 390 });
    // Aligned right within 675, which leaves 75 of the 750 pixels free, the same margin the title
    // has on the left.
    drawPosterText(canvas, '12-18K', '#F1803B', 0, 46, 34, { align: 'right', width: 675 });
    // The tag row returns a height that the summary builds on, so it must be drawn first: with 170
    // returned, the summary would be placed at 210. The list includes a blank tag on purpose to
    // try that case.
    const y = drawPosterTagRow(canvas, ['五险一金', '', '带薪年假', '节日福利', '定期体检', '员工宿舍'], 110);
    drawPosterSummary(canvas, '负责 ICU 患者的监护、治疗与记录，参与抢救和交接班。\n'.repeat(5), y + 40);
  }, []);
  // These attributes set the pixel grid, while the class sets the shown width. They must stay
  // constant: setting either one again clears the canvas, and the effect wouldn't redraw it.
  return <canvas ref={view} width={750} height={430} class="w-full border border-outline" />;
}

/**
 * Several samples sit at the edges: a ring at 0, an arc at 1.4, days with a value of 0. The dates
 * by day are computed as 25 + index, so seven points end at 12.31 and an eighth would give a day
 * that doesn't exist. Icon names are read from both sets merged into one object, so a name found
 * in both is listed once.
 */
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
      <Sample name="Tabs">
        <Tabs />
      </Sample>
      <CollapsibleSection title="单位简介" trailing={<span class="text-13 text-link">编辑</span>}>
        <p class="text-14 text-secondary">三级甲等综合医院，开放床位 1800 张。</p>
      </CollapsibleSection>
      <Sample name="Drawings">
        <div class="w-full p-15 rounded-12 bg-[#26324a] flex gap-15">
          <ScoreRing size={90} value={0.72} label="72" />
          <GaugeArc size={90} value={0.6} colour="#4fd1a5" label="60" />
          <ScoreRing size={60} value={0} label="0" />
          <GaugeArc size={60} value={1.4} colour="#ff7e3a" label="100" />
        </div>
        <TriangleChart width={150} height={120} />
        <div class="relative w-160 h-100 bg-brand-300">
          <ScanWindowOverlay window={{ left: 50, top: 20, width: 60, height: 60 }} />
        </div>
      </Sample>
      <Sample name="Views by day">
        <div class="w-full">
          <JobViewTrendChart
            title="职位被查看"
            labels={['12-25', '12-26', '12-27', '12-28', '12-29', '12-30', '12-31']}
            values={[12, 48, 31, 0, 127, 96, 64]}
          />
        </div>
      </Sample>
      <Sample name="A figure by day">
        <div class="w-full">
          <TrendBarChart
            name="新增投递"
            points={[3, 8, 0, 14, 6, 20, 11].map((value, index) => ({
              ...{ value, day: `12.${25 + index}`, date: `2026.12.${25 + index}` },
            }))}
          />
        </div>
      </Sample>
      <Sample name="Poster">
        <Poster />
      </Sample>
      <Sample name="Icons">
        {(Object.keys({ ...firstIcons, ...laterIcons }) as IconName[]).map((name) => (
          <div key={name} class="w-64 flex flex-col items-center gap-4 text-10 text-tertiary">
            <Icon name={name} size={24} class="text-primary" />
            {name}
          </div>
        ))}
      </Sample>
    </>
  );
}
