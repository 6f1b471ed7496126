import type { Ref } from 'vue'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { pickFiles } from './pickFiles'
import { pictureFault } from './pictureFault'
import { pictureOf, type StoredPicture, uploadPicture } from './storePicture'

/**
 * Pictures by the phone's own picker, or by the browser's where there is no container: `field` is the file input for that.
 * More than `room` says are refused, all of them.
 */
export function usePictures(
  field: Ref<HTMLInputElement | null>,
  room: () => number,
  take: (pictures: StoredPicture[]) => void,
  /** The small form will do. */
  isSmall = false,
) {
  function offer(pictures: (StoredPicture | undefined)[]): void {
    const stored = pictures.filter((picture) => picture !== undefined)
    if (stored.length > room()) toast(t('mrl.186581'))
    else if (stored.length) take(stored)
  }
  async function attempt(work: () => Promise<void>): Promise<void> {
    try {
      await work()
    } catch (failure) {
      console.warn('pictures', failure)
      // The container tells no reason.
      if (hasContainer()) toast(t('mrl.105217'))
      else showFailure(failure)
    }
  }

  /** One picker at a time. */
  const { submit: pick } = useSubmit(async () => {
    const count = room()
    if (count < 1) return toast(t('mrl.186581'))
    if (!hasContainer()) return field.value?.click()
    const mode = count > 1 ? 'multiple' : 'single'
    await attempt(() =>
      pickFiles(
        [{ type: 'photo', num: count, url: '' }],
        [{ type: 'photo', url: '', canSelNum: count, mode }],
        (files) => offer(files.map((file) => pictureOf(file, isSmall))),
      ),
    )
  })

  const { submit: read } = useSubmit(async ({ target }: Event) => {
    const input = target as HTMLInputElement
    const files = [...(input.files ?? [])]
    // Cleared, the same file can be chosen once more.
    input.value = ''
    if (files.length > room()) return toast(t('mrl.186581'))
    const fault = files.map((file) => pictureFault(file)).find(Boolean)
    if (fault) return toast(fault)
    await attempt(async () => offer(await Promise.all(files.map(uploadPicture))))
  })
  return { pick, read }
}
