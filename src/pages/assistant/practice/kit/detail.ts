import { getModuleCoverUrlNotCDN } from '@/common/settings/covers'
import { EXAM, type SparringTaskInfo } from '../sparring.types'

export type PracticeDetail = SparringTaskInfo & { taskId: string; needAnswer: number }

/** A task that doesn't say whether answers are commented on does so unless it is an exam. */
export const detailOf = (taskId: string, info: SparringTaskInfo): PracticeDetail => ({
  ...info,
  taskId,
  needAnswer: info.needAnswer ?? (info.taskType === EXAM ? 0 : 1),
})

const OWN = 1
const SCENES = [1, 2, 3]
/** What lies behind the dialogue: a picture of the task's own, or one of three scenes. */
export function backgroundOf({ fileType, filePath }: Pick<SparringTaskInfo, 'fileType' | 'filePath'>) {
  const picture = fileType === OWN && filePath ? getModuleCoverUrlNotCDN(filePath) : ''
  return { picture, scene: SCENES.includes(Number(fileType)) ? Number(fileType) : 1, isDark: fileType !== OWN }
}
