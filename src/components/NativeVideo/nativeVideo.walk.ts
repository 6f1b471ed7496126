/*
 * Plays one course video on an Android, an iOS and a Harmony phone at once, each signed in as a
 * different member. For each phone it compares what the study book holds with the position of the
 * player, then jumps close to the end and waits for the tip.
 */
import { makeStudyBook } from '@/pages/study/service/site/studyBook'
import type { Phone } from '~/local/phone/phone'
import { expect, test } from '~/local/walk/walk'

declare const phone: Phone

test('the phones play a course video themselves and tell the same study', async ({ open, site }) => {
  // Only companies that stream their videos have them played by iPhones.
  site.rules.VIDEO_STREAM_CONFIG = { open: 1 }
  const book = site.state('study', makeStudyBook)
  const section = book.courses[0].courseChapters[0].courseChapterSections[0].id
  const accounts = { android: 'linxia', ios: 'zhouheng', harmony: 'sunyue' } as const
  // All three runs write to the same book, so each needs a member of its own: under one account
  // their stretches would mix.
  await Promise.all((Object.keys(accounts) as (keyof typeof accounts)[]).map(async (kind) => {
    const page = await open(`/study/course/detail/${site.company.courses.safety.id}`, { as: accounts[kind], phone: kind })
    await page.waitForFunction(() => phone.player()?.duration === 200)
    await page.evaluate(() => phone.player()!.video.play())
    await page.waitForFunction(() => phone.player()!.time > 7)
    const time = await page.evaluate(() => {
      const { video } = phone.player()!
      video.pause()
      return video.currentTime
    })
    const member = site.company.members.find(({ name }) => name === accounts[kind])!.id
    await expect.poll(() => book.studyOf(member, section).stretches).toHaveLength(1)
    const [[start, span]] = book.studyOf(member, section).stretches
    // Stopped at 7.4, say, both the book's total and the end of the stretch must lie between 6.1
    // and 8.7.
    for (const told of [book.seconds(member, section), start + span]) expect(Math.abs(told - time)).toBeLessThanOrEqual(1.3)

    // The page says on the phone's last picture what follows.
    await page.evaluate(() => {
      const { video } = phone.player()!
      // Two seconds before the end of the 200 awaited above.
      video.currentTime = 198
      return video.play()
    })
    await page.waitForFunction(() => phone.player()?.tip)
  }))
})
