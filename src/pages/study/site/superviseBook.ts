import { type Company, type GuestCall, makeId } from '~/local/site/types'

/** How a subject is supervised; the same fields go out to the app. */
export interface Supervision {
  videoOnHook: number
  videoStartFace: number
  videoPlayRecord: number
  recordVideoTime: number
  triggerType: number
  triggerValue: number
  studyHourLimit: number
  /** Seconds of a video at which checks fall, and where the recorded video is asked for. */
  config: number[]
  videoStartPoint: number
}

/** What the service outside knows of one member in one section. */
export interface SupervisedStudy {
  id: string
  memberId: string
  subjectId: string
  sectionId: string
  codeTimes: number
  faceTimes: number
  hasFaceRecord: boolean
  /** Seconds by log: running totals, of which the largest counts. */
  logs: Map<string, number>
  /** Logs in the order in which their study ended. */
  ended: string[]
  /** The check that is open, by its `bizCode`: of a code it is what the member types. */
  issued?: string
  /** The last one that was passed: its answer may have got lost. */
  passed?: string
}

/** The supervision service. Tests read it with `site.state('supervision', makeSuperviseBook)`. */
export function makeSuperviseBook({ subjects }: Company) {
  const studies: SupervisedStudy[] = []
  return {
    studies,
    /** The supervised subjects, by id. */
    subjects: new Map<string, Supervision>([
      [
        subjects.foreman.id,
        {
          videoOnHook: 1,
          videoStartFace: 1,
          videoPlayRecord: 0,
          recordVideoTime: 5,
          triggerType: 1,
          triggerValue: 0,
          studyHourLimit: 8,
          config: [40, 110, 170],
          videoStartPoint: 20,
        },
      ],
    ]),
    open(memberId: string, subjectId: string, sectionId: string): { study: SupervisedStudy; logId: string } {
      let study = studies.find(
        (one) => one.memberId === memberId && one.sectionId === sectionId && one.subjectId === subjectId,
      )
      if (!study)
        studies.push(
          (study = {
            id: makeId('supervised', studies.length),
            memberId,
            subjectId,
            sectionId,
            codeTimes: 0,
            faceTimes: 0,
            hasFaceRecord: false,
            logs: new Map(),
            ended: [],
          }),
        )
      const logId = makeId(
        'supervisedLog',
        studies.reduce((sum, { logs }) => sum + logs.size, 0),
      )
      study.logs.set(logId, 0)
      return { study, logId }
    },
  }
}

/** What the app is told of a supervised subject; nothing of others. The checks of a section come with its plan. */
export function supervisionOf({ state }: Pick<GuestCall, 'state'>, subjectId: string) {
  const found = state('supervision', makeSuperviseBook).subjects.get(subjectId)
  return found && { subjectId, ...found, config: undefined, videoStartPoint: undefined }
}
