import { onScopeDispose, ref } from 'vue'
import { convertDataURIToBinary } from '@/common/platform/pictures'
import { quietly } from '@/common/quietly'
import { uploadPicture } from '@/components/forms/ImageUploader/storePicture'
import type { StoredPicture } from '../shared/knowledgeOperation.store'
import type { ArticleData } from './articleWords'
import { createRandomCover } from './cover/randomCover'

const REST = 100

/** A new text article gets a cover out of its title, until the author chooses another or takes it away. */
export function useTitleCover(form: ArticleData, isOn: () => boolean) {
  /** A data address. */
  const generated = ref('')
  const showAutoCover = ref(true)
  let drawn = ''
  let timer: ReturnType<typeof setTimeout> | undefined

  async function draw(): Promise<void> {
    const title = form.title.trim()
    const about = JSON.stringify([title, form.sharer.name])
    if (!isOn() || !showAutoCover.value || form.coverImg.id || about === drawn) return
    drawn = about
    const cover = title && (await createRandomCover(title, form.sharer.name))
    if (drawn === about && showAutoCover.value) generated.value = cover
  }
  onScopeDispose(() => clearTimeout(timer))

  return {
    generated,
    drawCover(): void {
      clearTimeout(timer)
      timer = setTimeout(() => quietly('cover', draw()), REST)
    },
    /** The author's own, or none. */
    takeCover({ id, path }: Partial<StoredPicture>): void {
      showAutoCover.value = false
      generated.value = ''
      form.coverImg = id && path ? { id, path } : {}
    },
    /** The cover to publish with; a drawn one is stored first. */
    async storeCover(): Promise<Partial<StoredPicture>> {
      clearTimeout(timer)
      await draw()
      if (form.coverImg.id || !generated.value) return form.coverImg
      const picture = convertDataURIToBinary(generated.value)
      return uploadPicture(new File([picture], `random-cover-${Date.now()}.png`, { type: 'image/png' }))
    },
  }
}
