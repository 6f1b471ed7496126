/*
 * Sends the requests of spoken practice and gives their answers a type. Addresses are built by
 * `path` and `task`, and most answers are passed on as they come; only the task list is brought
 * into one shape. Starting an attempt and giving an answer go through `sendOnce`, because a second
 * copy would cost an attempt or store the answer twice. The id of a started attempt is what the
 * later calls for answers, closing and analysis build on.
 */
import { idPath, servicePath } from '@/common/api/paths'
import { type ListPage, pageOf } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type {
  AnswerComment,
  FilePreview,
  GenerationStatus,
  LinkLine,
  SparringAnswerAnalysis,
  SparringAnswerRecord,
  SparringQuestion,
  SparringRecordAnalysis,
  SparringTaskInfo,
  SparringTaskRecord,
  SparringTaskRow,
  StartedRecord,
  TaskRank,
} from './sparring.types'

/**
 * `base` may hold slashes and is joined as it stands; each id passes through `idPath` first.
 * `task('info', id)` thus leads to `ai/sparring/task/info/` and the id.
 */
const path = (base: string, ...ids: (string | number)[]): string =>
  servicePath(['ai', base, ...ids.map((id) => idPath(id))].join('/'))
const task = (name: string, ...ids: (string | number)[]) => path(`sparring/task/${name}`, ...ids)

export const getRecommendTask = (): Promise<SparringTaskRow[]> => http.get(task('recommend'))
export async function getTaskList(params: {
  taskType: number
  name: string
  page: number
  pageSize: number
}): Promise<ListPage<SparringTaskRow>> {
  const answer = await http.get<SparringTaskRow[] | Partial<ListPage<SparringTaskRow>>>(task('list'), { params })
  // Services may answer the rows alone.
  return pageOf(params, Array.isArray(answer) ? { items: answer } : answer)
}
/**
 * Async like the other calls that put an id into the path: an error while the path is built
 * reaches the caller as a rejected promise, not as a throw.
 */
export const getTaskDetail = async (taskId: string): Promise<SparringTaskInfo> => http.get(task('info', taskId))

/** An attempt is taken once, also when the answer got lost. */
export const getTaskRecordId = (body: { taskId: string }): Promise<StartedRecord> => sendOnce(task('record'), body)
export const getQuestion = async (params: {
  taskId: string
  index: string
  needAnswer: number
}): Promise<SparringQuestion> => http.get(task('question/index', params.taskId, params.index), { params })
/** Answers with the id that it got. */
export const submitQuestion = (body: {
  recordId: string
  taskId: string
  questionId: string
  answer: string
  duration: number
  useTime: number
}): Promise<string | number> => sendOnce(task('answer/record'), body)
/**
 * Needs no `sendOnce`: closing an attempt again adds nothing new.
 */
export const submitTask = async (recordId: string): Promise<void> => http.put(task('record', recordId))
/**
 * `seq` lists the indexes asked so far, joined by ","; the answer names the next one, or none when
 * the dialogue is over.
 */
export const getQuestionProbeNext = async (params: {
  id: string
  seq: string
}): Promise<{ code?: GenerationStatus; questionSeq?: string }> => http.get(task('record/next', params.id), { params })

export const getTaskRecordList = (params: {
  taskType: number
  page: number
  pageSize: number
  taskId?: string
}): Promise<ListPage<SparringTaskRecord>> => http.get(task('record/list'), { params })
/**
 * May answer before the judgement is done, so look at `code` first; the score can still be
 * missing.
 */
export const getTaskAnalyze = async (recordId: string): Promise<SparringRecordAnalysis> =>
  http.get(task('record/analysis', recordId))
/**
 * Only starts the judgement anew; the result has to be fetched with `getTaskAnalyze`.
 */
export const resetTaskAnalyze = async (recordId: string): Promise<void> =>
  http.post(task('record/analysis/reset', recordId))
export const getReview = async (recordId: string): Promise<SparringAnswerRecord[]> =>
  http.get(task('record/info', recordId))
export const getRank = async (id: string): Promise<TaskRank> => http.get(task('register/rank', id))

export const getQuestionAnalyze = async (answerId: string): Promise<AnswerComment> =>
  http.get(task('answer/record/analysis', answerId))
export const resetQuestionAnalyze = async (answerId: string): Promise<void> =>
  http.post(task('answer/record/analysis/reset', answerId))
/**
 * `ids` are answer ids joined by ",". A `code` may come back as text, so turn it into a number
 * before comparing.
 */
export const getAnalyzeBatch = (ids: string): Promise<SparringAnswerAnalysis[]> =>
  http.get(task('answer/record/analysis/all'), { params: { ids } })

/** What the other side says to an answer. */
export const getLinkLanguage = (params: { answerId: string }): Promise<LinkLine> =>
  http.get(path('sparring/human/answer'), { params })
export const getMp3Path = async (fileId: string): Promise<FilePreview> => http.get(path('file-service/preview', fileId))

/**
 * The field must be called `file`, the name under which the local site reads it. A Blob has no
 * file name of its own, so one is given here.
 */
const asForm = (file: Blob) => {
  const form = new FormData()
  form.append('file', file, 'answer.pcm')
  return form
}
/** The recording of an answer; the service makes an audio file of it. */
export const uploadPcmAsync = async ({ answerId, file }: { answerId: string; file: Blob }): Promise<void> =>
  http.post(path('file-service/upload/pcm-to-mp3/update-question', answerId), asForm(file))

// The service offers these, too; no page asks for them yet.

export const getHotTask = (): Promise<SparringTaskRow[]> => http.get(task('hot'))
/**
 * Names no answer, so unlike `uploadPcmAsync` it ties the recording to none.
 */
export const uploadPcm = (file: Blob): Promise<void> => http.post(path('file-service/upload/pcm-to-mp3'), asForm(file))
export const getWsUrl = (params?: object): Promise<unknown> =>
  http.get(path('ifly-kit/rtasr-hand-shake-url'), { params: params as Record<string, string> })
export const setVoiceAsr = (body: object): Promise<unknown> => http.post(path('voice/asr-total'), body)
/**
 * Both values go into the path and again into the body.
 */
export const currencyUsing = async (use: { status: number; rand: string }): Promise<unknown> =>
  http.post(path('voice/currency/using', use.status, use.rand), use)
