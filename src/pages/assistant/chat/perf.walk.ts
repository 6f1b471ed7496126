/*
 * Measures how evenly the page draws while a long answer streams in, and prints the result;
 * nothing is asserted.
 */
import { test } from '~/local/walk/walk'
import { makeAssistantBook } from '../site/assistantBook'
const PART = `## 标题\n\n| 螺栓 | 扭矩 |\n|---|---|\n| M6 | 10 N·m |\n\n\`\`\`\nG90 G54 X0 Y0\n\`\`\`\n\n按对角顺序紧固，听到声音后停止施力，然后划线标记。先检查扳手，再清洁安装面，最后核对数量。\n\n`
test('perf', async ({ open, site }) => {
  const book = site.state('assistant', makeAssistantBook)
  const page = await open('/aigc', { as: 'linxia' })
  const cdp = await page.context().newCDPSession(page)
  // Slows the processor to a quarter, so that long frames stand out.
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  book.nextAnswer = PART.repeat(45)
  book.pace = 8
  await page.getByRole('textbox').fill('x')
  await page.getByRole('textbox').press('Enter')
  const gaps = (await page.evaluate(
    () =>
      new Promise((done) => {
        const g: number[] = []
        let last = performance.now()
        const t0 = last
        // Notes the time between two frames for nine seconds. A blocked page shows up as one large
        // gap.
        const f = () => {
          const n = performance.now()
          g.push(n - last)
          last = n
          if (n - t0 < 9000) requestAnimationFrame(f)
          else done(g.sort((a, b) => b - a))
        }
        // Sorted from longest to shortest: the first twelve are the worst, and the middle entry is
        // the median.
        requestAnimationFrame(f)
      }),
  )) as number[]
  console.log(
    'GAPS',
    gaps.length,
    gaps.slice(0, 12).map(Math.round).join(' '),
    'median',
    gaps[gaps.length >> 1],
    'over50',
    gaps.filter((g) => g > 50).length,
    await page
      .locator('.talk')
      .innerText()
      .then((t) => t.length),
  )
}, 60_000)
