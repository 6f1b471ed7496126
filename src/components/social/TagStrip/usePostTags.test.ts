import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { nextTick, reactive } from 'vue'
import { useAskStore } from '@/common/stores/ask/ask.store'
import '@/common/stores/pinia'
import type { PostTag } from '@/contracts/ask'
import { usePostTags } from './usePostTags'

test('the topics of a draft that is laid over the form stand as chosen, and one more joins them', async () => {
  const [safety, quality] = [{ id: '1' }, { id: '2' }] as [PostTag, PostTag]
  const form = reactive({ tags: [] as PostTag[] })
  mount({ setup: () => (usePostTags(form), () => null) })
  Object.assign(form, { tags: [safety] })
  await nextTick()
  const ask = useAskStore()
  expect(ask.tabelItems).toEqual([safety])
  ask.SET_TABEL_ITEMS(quality)
  await nextTick()
  expect(form.tags).toEqual([safety, quality])
})
