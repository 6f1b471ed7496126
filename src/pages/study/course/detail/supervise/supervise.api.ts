/*
 * Sends the supervision requests and stores files for them. Everything under `supervise-adapter/`
 * goes through `post`, which makes one more attempt when the first gets lost; the upload goes
 * straight to `http`. A reply resolves here whatever its `returnCode` says, so callers compare it
 * with "0" themselves.
 */
import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import type { HttpFailure } from '@/common/request/http.types'
import type { UploadedFile } from '@/contracts/media'
import type {
  SuperviseCheckPlan,
  SupervisedProgress,
  SupervisedSection,
  SuperviseReply,
  SuperviseSettings,
} from './supervise.types'

const adapter = (path: string) => servicePath(`supervise-adapter/${path}`)

const AGAIN = 1000
/** Nobody plays for long without being watched over. */
const timeout = 15_000
/**
 * A failure without a status brought no answer, and from 500 on the service itself broke down. A
 * 404, say, is an answer, and asking again wouldn't change it.
 */
const isLost = ({ status }: Partial<HttpFailure>) => !status || status >= 500

/** One lost request doesn't end somebody's study. The service knows a check by its `bizCode` and a report by its log, so that nothing counts twice. */
async function post<T>(path: string, body: object): Promise<T> {
  const send = () => http.post<T>(adapter(path), body, { timeout })
  try {
    // The `await` has to stay: without it a rejection would pass by the `catch` and nothing would
    // be sent again.
    return await send()
  } catch (failure) {
    if (!isLost(failure as Partial<HttpFailure>)) throw failure
    await new Promise((done) => setTimeout(done, AGAIN))
    // The same body goes out a second time. If this fails too, the caller gets the failure, as
    // there is no third attempt.
    return send()
  }
}

type Base = Pick<SuperviseSettings, 'deviceType' | 'subjectId' | 'sectionId' | 'sectionProgressId'>
interface Proof extends Base {
  /** Second of the medium. */ lessonLocation: number
}

export const superviseRegisterProgress = (section: {
  subjectId: string
  courseId: string
  chapterId: string
  sectionId: string
  deviceType: number
}): Promise<SuperviseReply<SupervisedSection>> => post('progress/register', section)
/**
 * Answers with the plan itself, not wrapped in a `SuperviseReply`, so there is no `returnCode` to
 * look at.
 */
export const superviseVideoOnHook = (section: {
  sectionProgressId: string
  subjectId: string
}): Promise<SuperviseCheckPlan> => post('video/on-hook', section)

export interface StudyHour {
  logId: string
  sectionProgressId: string
  subjectId: string
  lessonLocation: number
  studyTime: number
  studyHourLimit?: unknown
  deviceType: number
}
export const superviseStudyHour = (hour: StudyHour): Promise<SuperviseReply<SupervisedProgress>> =>
  post('study/hour', hour)
/**
 * Names no log and no seconds. `tell` in reports.ts therefore sends it only once the last running
 * total has been settled.
 */
export const superviseEndStudy = (section: {
  sectionProgressId: string
  deviceType: number
}): Promise<SuperviseReply> => post('study/end', section)

export const superviseGetVerificationCode = (base: Base): Promise<SuperviseReply> => post('check/code', base)
export const superviseGetFaceCompareConfig = (base: Base): Promise<SuperviseReply> => post('check/face', base)
export const superviseCommitVerificationCode = (
  proof: Proof & { verificationCode: string; bizCode?: string },
): Promise<SuperviseReply> => post('check/code/commit', proof)
export const superviseCommitFaceCompare = (
  proof: Proof & { bizCode?: string; fileId: string },
): Promise<SuperviseReply> => post('check/face/commit', proof)
export const superviseSubmitRecordVideoUrl = (proof: Proof & { fileId: string }): Promise<SuperviseReply> =>
  post('check/video/commit', proof)

/** Stores one file; the answer lists it. */
export function uploadFormFile(file: File, path = 'human/file/upload-file'): Promise<UploadedFile[]> {
  const form = new FormData()
  form.append('file', file)
  return http.post(servicePath(path), form)
}
