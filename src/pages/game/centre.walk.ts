/*
 * Takes one member through the game centre in a browser: company settings on the index, a level
 * from first question to result, then its review and the ranks. The steps share one page and one
 * site, so each builds on what the earlier ones left there.
 */
import { expect, type Page, test } from '~/local/walk/walk'
import { makeQuestions, rightNames } from './site/questions'

/**
 * Of several buttons with the same name the last in the page is tapped. A text must match in full;
 * a pattern ignores `exact`.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last().tap()

test(
  'levels, style and ranks are those of the company; a level is passed once, and can be looked at again',
  {
    timeout: 60_000,
  },
  async ({ open, site }) => {
    const page = await open('/game/index', { as: 'linxia' })
    await page.getByText('能手').waitFor()
    site.rules.GAME_THEME_CONFIG = '1'
    // The level begins at 640, so the 10 experience of the passed level must show as 650 further
    // down.
    site.rules.GAME_LEVEL_SETTINGS = JSON.stringify([{ exp: 640, name: '新手村长' }])
    // What can't be had leaves its own place empty only.
    site.fail('GET api/v1/exam/game/front/rank-number', { status: 500 }, 1)
    // The rules changed after the first load, so only a reload can show them.
    await page.reload()
    await page.getByText('新手村长').waitFor()
    await page.locator('.game-look.red').waitFor()
    await page.getByText('公司排名 -').waitFor()

    await tap(page, '闯关')
    await page.getByRole('button', { name: /^总装闯关/ }).tap()
    await tap(page, '第 2 关')
    await page.getByText('请先通过上一关').waitFor()
    await tap(page, '第 1 关')
    for (const [place, question] of makeQuestions('', 5).entries()) {
      // `place` counts from 0, the page from 1. Waiting for the number keeps the taps off the
      // question before.
      await page.getByText(`${place + 1}/5`).waitFor()
      const options = page.getByRole('radio').or(page.getByRole('checkbox'))
      // "True" stands first.
      if (question.type === 3) await options.first().tap()
      else for (const name of rightNames(question)) await options.nth(Number(name) - 1).tap()
      // The hand-in gets lost: the same button sends it again.
      if (place === 4) site.fail('POST api/v1/exam/game/front/submit', 'lost', 1)
      await tap(page, place === 4 ? '交卷' : '下一题')
    }
    await page.getByRole('status').filter({ hasText: /\S/ }).first().waitFor()
    // Until it is in, Back asks.
    await page.goBack()
    await tap(page, '继续答题')
    // The failure was set for one request, so this second hand-in gets through with the same
    // answers.
    await tap(page, '交卷')
    await page.getByText('闯关成功').waitFor()
    await page.getByText('+5 积分 · +10 经验').waitFor()
    await page.getByText('经验 650').waitFor()
    await tap(page, '答题回顾')
    await page.getByText('1/5').waitFor()
    expect(await page.getByRole('radio', { checked: true }).textContent()).toContain('每年')
    await page.goBack()
    await tap(page, '返回')
    await page.getByText('+0 积分').waitFor()
    await tap(page, '排行榜')
    await page.getByRole('tab', { name: '部门' }).tap()
    await page.getByText('许青').waitFor()
    // The name may still stand there just after the tab changes, so its count is polled until it
    // falls to 0.
    await expect.poll(() => page.getByText('周衡').count()).toBe(0)
  },
)
