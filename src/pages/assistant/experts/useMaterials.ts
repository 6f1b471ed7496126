/*
 * Pages through an expert's documents and uploads new ones into the same list. `show` must come
 * first: it picks the expert, empties all state and loads page 1; `getData` then brings one page
 * per call. `add` puts rows on top and queues them, and `sendNext` keeps a few uploads going at
 * once. The current `AbortController` also serves as a token: asynchronous work remembers the one
 * it began with and compares it later to see whether the list has been reset.
 */
import { onScopeDispose, ref } from 'vue'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { uploadAttachment } from '@/components/forms/UploaderH5/uploadAttachment.api'
import { addMaterial, analyseMaterial, getSpeciFileList, type StoredMaterial } from './experts.api'

export interface ExpertMaterial {
  /** Of the stored file; none while it is on its way. */
  id?: string
  name: string
  /** Bytes. */
  size: number
  status: 'uploading' | 'analysing' | 'ready' | 'error'
  /** Percent. */
  progress?: number
  /** To try again. */
  file?: File
}

export const KINDS = ['.doc', '.docx', '.pdf']
export const MOST = 200
const LARGEST = 20 * 1024 ** 2
const TOGETHER = 5
const PAGE = 10

/**
 * The place in this array is the status number of the service, so the order must not change.
 */
const STATES = ['analysing', 'ready', 'error'] as const
/**
 * A missing status counts as 1, and a number outside the table also gives `ready`.
 */
const asMaterial = ({ id, fileName, size, status = 1 }: StoredMaterial): ExpertMaterial => ({
  id,
  name: fileName,
  size,
  status: STATES[status] ?? 'ready',
})

/** The documents that an expert answers from. Whatever comes for an expert who was closed meanwhile is dropped. */
export function useMaterials() {
  const list = ref<ExpertMaterial[]>([])
  /** No further page is asked for. */
  const busy = ref(false)
  const hasFailed = ref(false)
  const fileAllCount = ref(0)
  let knowledgeId = ''
  let page = 1
  let run = new AbortController()
  let isLoading = false
  const waiting: ExpertMaterial[] = []
  let sending = 0

  function show(id?: string): void {
    // Aborting tells running uploads to stop, and the new controller makes late page answers
    // recognisable as old. Without an id the same expert is loaded afresh.
    run.abort()
    run = new AbortController()
    if (id) knowledgeId = id
    list.value = []
    waiting.length = sending = fileAllCount.value = 0
    page = 1
    // `isLoading` has to be cleared although an old request may still be out; otherwise the
    // `getData` below would return at once.
    busy.value = isLoading = hasFailed.value = false
    void getData()
  }

  async function getData(): Promise<void> {
    if (isLoading || busy.value) return
    const own = run
    isLoading = true
    hasFailed.value = false
    try {
      const { items, recordCount } = await getSpeciFileList({ knowledgeId, pageSize: PAGE, page })
      if (own !== run) return
      fileAllCount.value = recordCount ?? 0
      // What was sent meanwhile moves the pages on: it stands here already.
      const known = new Set(list.value.map(({ id }) => id))
      // Rows without an id can't be compared, so they are kept as they come.
      list.value.push(...items.filter(({ id }) => !id || !known.has(id)).map(asMaterial))
      // With 25 records page 3 ends it, as 30 is at least 25. An empty page ends it too, whatever
      // the count says.
      busy.value = !items.length || page * PAGE >= fileAllCount.value
      // Moved on only after success, so the next call after a failure asks for the same page.
      page++
    } catch (failure) {
      if (own !== run) return
      console.info('materials', failure)
      hasFailed.value = true
    } finally {
      // An old request must not unlock loading while the new expert's own request is running.
      if (own === run) isLoading = false
    }
  }

  function sendNext(): void {
    while (sending < TOGETHER && waiting.length) {
      sending++
      const own = run
      void send(waiting.shift()!, own.signal).finally(() => {
        // `show` has set `sending` back to 0; counting down for an old upload would make it
        // negative and let too many run.
        if (own !== run) return
        sending--
        sendNext()
      })
    }
  }
  async function send(row: ExpertMaterial, signal: AbortSignal): Promise<void> {
    // Kept from the start, because `knowledgeId` may name another expert by the time the upload is
    // done.
    const expert = knowledgeId
    Object.assign(row, { status: 'uploading', progress: 0 })
    try {
      const attachment = await uploadAttachment(row.file!, (percent) => (row.progress = percent), signal)
      // Clearing `file` turns the row into a stored one: it stops counting as on the way and is
      // counted in `fileAllCount` instead.
      Object.assign(row, asMaterial(await addMaterial({ knowledgeId: expert, attachment })), {
        progress: undefined,
        file: undefined,
      })
      fileAllCount.value++
    } catch (failure) {
      Object.assign(row, { status: 'error', progress: undefined })
      if (!signal.aborted) showFailure(failure)
    }
  }
  const refusal = (file: File): string | undefined => {
    if (!KINDS.some((kind) => file.name.toLowerCase().endsWith(kind))) return t('mrl.assistant.wrongKind', [file.name])
    return file.size > LARGEST ? t('mrl.assistant.fileTooBig') : undefined
  }
  function add(files: readonly File[]): void {
    const onTheWay = list.value.filter(({ file }) => file).length
    // Failed uploads keep their `file` and so still take up room: 195 stored and 3 with a file
    // leave 2 of 200. Beyond that the first files are taken and the rest dropped with one message.
    const room = MOST - fileAllCount.value - onTheWay
    if (files.length > room) toast(t('mrl.assistant.tooManyFiles'))
    for (const file of files.slice(0, Math.max(0, room))) {
      const reason = refusal(file)
      if (reason) {
        toast(reason)
        continue
      }
      list.value.unshift({ name: file.name, size: file.size, status: 'uploading', progress: 0, file })
      // Queues the row as read back from the list, not the plain object: only changes through
      // Vue's reactive proxy show on the page.
      waiting.push(list.value[0]!)
    }
    sendNext()
  }
  /** A file that never arrived is sent once more, a stored one is analysed again. */
  async function analyseAgain(row: ExpertMaterial): Promise<void> {
    if (row.status === 'uploading') return
    if (row.file) {
      row.status = 'uploading'
      waiting.push(row)
      return sendNext()
    }
    // A failed request puts the former status back, so the row doesn't stay `analysing`.
    const before = row.status
    row.status = 'analysing'
    try {
      Object.assign(row, asMaterial(await analyseMaterial({ knowledgeId, id: row.id! })))
    } catch (failure) {
      row.status = before
      showFailure(failure)
    }
  }
  onScopeDispose(() => run.abort())
  return { list, busy, hasFailed, fileAllCount, show, getData, add, analyseAgain }
}
