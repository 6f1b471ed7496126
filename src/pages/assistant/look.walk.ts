import { expect, type Page, screenshot, test } from '~/local/walk/walk'
import { attacks } from '@/common/html/attacks'
import { makeAssistantBook } from './site/assistantBook'
import { makeCoachBook } from './coach/site/coachBook'
import { makePracticeBook } from './practice/site/practiceBook'

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap({ timeout: 8000 })

test('black without', async ({ open, site }) => {
  const { id, memberId } = site.state('practice', makePracticeBook).attempts.slice(-1)[0]!
  const { name: as } = site.company.members.find((member) => member.id === memberId)!
  const page = await open(`/aigc/analyze/${id}`, { as })
  const found: string[] = []
  for (const isBroken of [false, true]) {
    if (isBroken)
      await page.evaluate(() => {
        const real = window.getComputedStyle
        window.getComputedStyle = ((el: Element, pseudo?: string) =>
          (el as SVGElement).ownerSVGElement
            ? { getPropertyValue: () => '' }
            : real.call(window, el, pseudo)) as typeof real
      })
    await tap(page, '分享')
    const saved = page.waitForEvent('download')
    await tap(page, '保存图片')
    const path = `/tmp/walks/card-${isBroken}.png`
    await (await saved).saveAs(path)
    const { readFile } = await import('node:fs/promises')
    const dark = await page.evaluate(
      async (bytes) => {
        const bitmap = await createImageBitmap(await (await fetch(`data:image/png;base64,${bytes}`)).blob())
        const pen = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!
        pen.drawImage(bitmap, 0, 0)
        const { data } = pen.getImageData(0, 0, bitmap.width, bitmap.height)
        let count = 0
        for (let at = 0; at < data.length; at += 4) if (data[at]! + data[at + 1]! + data[at + 2]! < 60) count++
        return count / (data.length / 4)
      },
      (await readFile(path)).toString('base64'),
    )
    found.push(`${isBroken} ${dark}`)
    await page.goBack()
    await page.waitForTimeout(500)
  }
  expect(found).toEqual([])
})

test('attacks', { timeout: 200_000 }, async ({ open, site }) => {
  const evil = `${attacks.join(' ')}<div style="position:fixed;inset:0;background:red">cover</div>`
  const chat = site.state('assistant', makeAssistantBook)
  const coach = site.state('coachBook', makeCoachBook)
  const { tasks } = site.state('practice', makePracticeBook)
  const hits: string[] = []
  const page = await open('/aigc', { as: 'linxia' })
  await page.evaluate(() => Object.assign(window, { hit: () => ((window as never as { hits: number }).hits = 1) }))
  const see = async (name: string) => {
    await page.waitForTimeout(2500)
    await screenshot(page, `att-${name}`)
    const facts = await page.evaluate(() => ({
      hits: (window as never as { hits?: number }).hits,
      fixed: [...document.querySelectorAll('*')].filter(
        (el) => el.textContent === 'cover' && getComputedStyle(el).position === 'fixed',
      ).length,
    }))
    hits.push(`${name} ${JSON.stringify(facts)}`)
  }
  chat.nextAnswer = evil
  chat.pace = 1
  await page.getByRole('textbox').fill(evil.slice(0, 800))
  await page.getByRole('textbox').press('Enter')
  await see('chat')
  Object.defineProperty(tasks[0]!, 'target', { value: evil })
  Object.defineProperty(tasks[0]!, 'name', { value: evil })
  Object.defineProperty(tasks[0]!, 'scenes', { value: evil })
  await page.evaluate((to) => void (location.hash = to), `/aigc/task/detail/${tasks[0]!.id}`)
  await see('task')
  const question = coach.projects[1]!.questions[0]!
  for (const key of ['content', 'parsing']) Object.defineProperty(question, key, { value: evil })
  await page.evaluate((to) => void (location.hash = to), `/ai/coach/practise/${coach.projects[1]!.id}/1`)
  await see('coach')
  await page.locator('article .option').first().tap()
  await tap(page, '提交')
  await see('coach2')
  expect(hits).toEqual([])
})
