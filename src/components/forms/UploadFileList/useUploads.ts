import { computed, onBeforeUnmount, reactive, ref, shallowRef, watch, type ShallowRef } from 'vue'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { UploadCode, UploadWork, type UploadWorkOptions } from '@/bridge/upload/uploadWork'
import { beforeScope } from '@/bridge/files/fileFacts'
import { asAttachment, takeFiles, type StoredAttachment, type UploadLimits } from './attachedFiles'

export interface UploadWishes {
  limits: UploadLimits
  option?: UploadWorkOptions
  /** A new file takes the place of the one that stands. */
  isReplaced?: boolean
  /** Makes what is sent of a file that was chosen, such as a cut picture; nothing: the member wants none of it. */
  prepare?: (file: File) => Promise<File | undefined>
  /** Uploads that outlive the list: whoever keeps them ends them. */
  kept?: ShallowRef<UploadWork[]>
}

/** Stored files and those on their way. `tell` hears of the whole list after each upload. */
export function useUploads(
  given: () => StoredAttachment[] | undefined,
  wishes: () => UploadWishes,
  tell: (files: StoredAttachment[]) => void,
) {
  const stored = ref<StoredAttachment[]>([])
  const { kept } = wishes()
  const works = kept ?? shallowRef<UploadWork[]>([])
  // Another set takes the place of the stored ones; what is on its way belongs to the member.
  watch(given, (records) => (stored.value = [...(records ?? [])]), { immediate: true })
  const count = computed(() => (wishes().isReplaced ? 0 : stored.value.length) + works.value.length)

  /** What failed waits for the member, not the other way round. */
  const isUploading = computed(() => works.value.some(({ uploadCode }) => !uploadCode))

  function add(record: Record<string, unknown>): void {
    stored.value = [...(wishes().isReplaced ? [] : stored.value), asAttachment(record)]
    tell([...stored.value])
  }
  const drop = (work: UploadWork) => void (works.value = works.value.filter(({ id }) => id !== work.id))

  // By the list that stands when it is done: it may have begun in an earlier one.
  watch(
    () => works.value.filter(({ uploadCode }) => uploadCode === UploadCode.success),
    (done) => {
      for (const work of done) {
        const { fileData = {}, fileName, size } = work
        drop(work)
        add({ ...fileData, filename: fileData.filename || fileName, size: fileData.size ?? size })
      }
    },
    { immediate: true },
  )

  /** Those that there is room for; the member hears why others aren't taken. */
  function take<F extends Pick<File, 'name' | 'size'>>(files: readonly F[]): F[] {
    const { taken, reasons } = takeFiles(files, count.value, wishes().limits)
    if (reasons.length) toast(reasons.join('\n'))
    return taken
  }

  /** Whatever it is: signatures are no files that the member has chosen. */
  function send(file: File): void {
    const work: UploadWork = reactive(
      new UploadWork({
        file,
        option: { supportRepeatUpload: true, isOpenCloud: true, appId: '', ...wishes().option },
        onUploaded({ uploadCode }) {
          const isWanted = works.value.some(({ id }) => id === work.id)
          if (isWanted && uploadCode === UploadCode.failed) toast(t('mrl.105217'))
        },
      }),
    ) as UploadWork
    works.value = [...works.value, work]
    void work.upload()
  }

  let isLeft = false
  async function filterCanUploadFiles(files: readonly File[]): Promise<void> {
    const { prepare } = wishes()
    for (const file of take(files)) {
      const made = prepare ? await prepare(file) : file
      if (isLeft) return
      if (made) send(made)
    }
  }
  function cancel(work: UploadWork): void {
    drop(work)
    work.cancel()
  }
  function remove({ id }: StoredAttachment): void {
    stored.value = stored.value.filter((file) => beforeScope(file.id) !== beforeScope(id))
  }
  onBeforeUnmount(() => {
    isLeft = true
    if (!kept) works.value.forEach(cancel)
  })
  return { stored, works, count, isUploading, take, add, send, cancel, remove, filterCanUploadFiles }
}
