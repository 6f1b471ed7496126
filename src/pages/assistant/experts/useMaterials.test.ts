/*
 * Checks the paging of `useMaterials` against a spied list request: repeated calls, a failed page,
 * and an answer that arrives after another expert was opened. Uploads aren't covered.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import * as api from './experts.api'
import { useMaterials } from './useMaterials'

const stored = (id: number) => ({ id: String(id), fileName: `${id}.pdf`, size: 1 })
/**
 * `useMaterials` registers a clean-up with `onScopeDispose`, so it runs inside a scope as it would
 * in a component.
 */
const start = () => effectScope().run(useMaterials)!
const asked = vi.spyOn(api, 'getSpeciFileList')
beforeEach(() => void asked.mockReset())

test('one page at a time, each once, until all are there', async () => {
  asked.mockImplementation(async ({ page, pageSize }) => ({
    // No more is sure of a row.
    items: Array.from({ length: 25 }, (_, n) => ({ fileName: `${n}.pdf`, size: 1 })).slice(
      (page - 1) * pageSize,
      page * pageSize,
    ),
    recordCount: 25,
  }))
  const materials = start()
  materials.show('1')
  // Scrolling asks more than once before the answer is in.
  for (let n = 0; n < 4; n++) {
    // The second call finds the first still loading and returns. In the last round both return,
    // since page 3 reached 30 of 25 rows.
    await Promise.all([materials.getData(), materials.getData()])
    await vi.waitFor(() => expect(materials.list.value.length).toBeGreaterThanOrEqual(Math.min(25, 10 * (n + 1))))
  }
  expect(asked.mock.calls.map(([{ page }]) => page)).toEqual([1, 2, 3])
  expect(new Set(materials.list.value.map(({ name }) => name)).size).toBe(25)
})

test('a failed page is asked for again; an answer for another expert is dropped', async () => {
  const answers: ((count: number) => void)[] = []
  asked.mockImplementation(
    ({ knowledgeId }) =>
      new Promise((resolve, reject) => {
        // Each request leaves its own trigger here, so the test picks the order of the answers; a
        // negative count makes it fail.
        answers.push((count) =>
          count < 0 ? reject(new Error('lost')) : resolve({ items: [stored(Number(knowledgeId))], recordCount: count }),
        )
      }),
  )
  const materials = start()
  materials.show('1')
  materials.show('2')
  answers[1]!(-1)
  await vi.waitFor(() => expect(materials.hasFailed.value).toBe(true))
  // The late answer for expert 1 must neither add a row nor clear the failure of expert 2. The
  // retry then becomes the third request.
  answers[0]!(1)
  void materials.getData()
  answers[2]!(1)
  await vi.waitFor(() => expect(materials.list.value.map(({ id }) => id)).toEqual(['2']))
})
