import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import type { PluginCallOptions } from '@/contracts/bridge'
import UploadImages from './UploadImages.vue'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => undefined) }))
vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn() }))
vi.mock('@/common/platform/container', () => ({ hasContainer: () => true }))
beforeEach(() => vi.clearAllMocks())

test.each([2, 3])(
  'with seven of nine there, two more are asked for; of %i that come all are taken or none',
  async (n) => {
    const page = mount(UploadImages, { props: { selectedCount: 7 } })
    await page.find('button').trigger('click')
    await page.find('button').trigger('click')
    expect(dispatch).toHaveBeenCalledTimes(1)
    const { androidParams, androidSuc } = vi.mocked(dispatch).mock.lastCall![2] as unknown as PluginCallOptions
    expect(androidParams).toEqual([{ type: 'photo', num: 2, url: '' }])
    const files = Array.from({ length: n }, (_, id) => [
      { id: `${id}`, path: `https://site.test/${id}.png`, thumbnailPath: 's' },
    ])
    androidSuc!(JSON.stringify(files))
    const taken = page.emitted<[string[]]>('listenToUploadImgs')?.[0]![0]
    if (n === 2) expect(taken).toEqual(['https://site.test/0.png', 'https://site.test/1.png'])
    else expect([taken, vi.mocked(toast).mock.calls.length]).toEqual([undefined, 1])
  },
)
