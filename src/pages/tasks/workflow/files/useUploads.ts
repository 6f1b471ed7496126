/*
 * Keeps two lists for a step's files: those already stored, and the uploads that are still running
 * or have failed. Chosen files are checked against the room left, become uploads, and move to the
 * stored list once they succeed. Both lists count towards the limit, and leaving the component
 * cancels whatever is still in the second.
 */
import { computed, onBeforeUnmount, reactive, ref, shallowRef, watch } from 'vue'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { UploadCode, UploadWork } from '@/bridge/upload/uploadWork'
import { asAttachment, beforeScope, takeFiles, type ApprovalAttachment } from './attachments'

/** Stored files and those on their way. `tell` hears of the whole list after each upload. */
export function useUploads(
  given: () => ApprovalAttachment[] | undefined,
  outerPageId: () => string | undefined,
  tell: (files: ApprovalAttachment[]) => void,
) {
  const stored = ref<ApprovalAttachment[]>([])
  const works = shallowRef<UploadWork[]>([])
  // Another set takes the place of the stored ones; what is on its way belongs to the member.
  watch(given, (records) => (stored.value = [...(records ?? [])]), { immediate: true })
  const count = computed(() => stored.value.length + works.value.length)

  /** What failed waits for the member, not the other way round. */
  const isUploading = computed(() => works.value.some(({ uploadCode }) => !uploadCode))

  function add(record: Record<string, unknown>): void {
    stored.value.push(asAttachment(record))
    // The receiver gets a copy, so later pushes here don't change the list it holds.
    tell([...stored.value])
  }
  const drop = (work: UploadWork) => void (works.value = works.value.filter(({ id }) => id !== work.id))

  function filterCanUploadFiles(files: readonly File[]): void {
    // With 7 stored and 1 on its way, a choice of three files gives one taken and one reason for
    // the other two.
    const { taken, reasons } = takeFiles(files, count.value)
    if (reasons.length) toast(reasons.join('\n'))
    for (const file of taken) {
      // The list is shallow and notices only its own replacement; the reactive wrapper lets
      // `isUploading` follow a change of `uploadCode` inside a work.
      const work: UploadWork = reactive(
        new UploadWork({
          file,
          option: { outerPageId: outerPageId(), supportRepeatUpload: true, isOpenCloud: true, appId: '' },
          onUploaded({ uploadCode, fileData }) {
            // A cancelled work has left the list already, so an answer that comes late adds
            // nothing.
            if (!works.value.some(({ id }) => id === work.id)) return
            // The failed work stays in the list: it keeps its place in the count and can be tried
            // again.
            if (uploadCode !== UploadCode.success || !fileData) return toast(t('mrl.105217'))
            drop(work)
            add({ ...fileData, filename: fileData.filename || file.name, size: fileData.size ?? file.size })
          },
        }),
      ) as UploadWork
      works.value = [...works.value, work]
      void work.upload()
    }
  }
  function cancel(work: UploadWork): void {
    drop(work)
    work.cancel()
  }
  function remove({ id }: ApprovalAttachment): void {
    // Ids are compared without their scope: removing "12_a" also removes "12" and "12_b".
    stored.value = stored.value.filter((file) => beforeScope(file.id) !== beforeScope(id))
  }
  // Cancelling replaces the list by a filtered one, so this loop still runs over the whole old
  // array.
  onBeforeUnmount(() => works.value.forEach(cancel))
  return { stored, works, count, isUploading, add, cancel, remove, filterCanUploadFiles }
}
