import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { findIdsGenseeInfo, findIdsLiveInfo, getTrainClassIds, type SourceRecord, type TrainClass } from './course.api'
import { servicePath } from './paths'

export interface Lesson {
  businessId: string
  /** 1 class, 2 live class, 4 live room. */
  businessType: number
  status?: number
  liveType?: number | string
  classroomAddress?: string
  classInfoId?: string
  [field: string]: unknown
}

const details: Record<number, (params: { ids: string }) => Promise<(SourceRecord | TrainClass)[]>> = {
  1: getTrainClassIds,
  2: findIdsGenseeInfo,
  4: findIdsLiveInfo,
}

function complete(lesson: Lesson, record?: SourceRecord | TrainClass): void {
  if (!record) return
  if (Number(lesson.businessType) === 1)
    Object.assign(lesson, {
      classroomAddress: record.classroomAddress,
      classInfoId: (record as TrainClass).classInfo?.id,
    })
  else Object.assign(lesson, { liveType: record.liveType ?? '', status: record.status })
}

/** Whether the company plans its on-the-job training on low-code pages. */
export const getUsingTrainOjt2 = (): Promise<unknown> => http.get(servicePath('training/ojt-info/find-company'))

export interface Assessment {
  id: string
  classActivity?: { businessId: string; ownerId: string; startTime: number; endTime: number }
}
export const getEvaluteIds = (params: { ids: string }): Promise<Assessment[]> =>
  http.get(servicePath('training/student/activity-student-progress/evaluate-satisfaction-new-by-ids'), { params })

/** Rejects when the class has ended and nothing may be changed in it any more. */
export const classIsEnd = (params: { businessId: string }): Promise<unknown> =>
  http.get(servicePath('training/class-info/is-end'), { params })

// The service offers these, too; no page asks for them yet.

/** The lecturer's lessons, with the state and place that their own services know. */
export async function lessonsRecordApi(params?: object): Promise<ListPage<Lesson>> {
  const reply = await http.get<ListPage<Lesson>>(servicePath('bigdata/teacher/teaching/lesson-record/v2'), { params })
  const items = reply?.items ?? []
  await Promise.all(
    Object.entries(details).map(async ([type, ask]) => {
      const own = items.filter(({ businessType }) => Number(businessType) === Number(type))
      if (!own.length) return
      try {
        const records = await ask({ ids: own.map(({ businessId }) => businessId).join(',') })
        for (const lesson of own)
          complete(
            lesson,
            records?.find(({ id }) => id === lesson.businessId),
          )
      } catch (failure) {
        console.warn('lessons are shown without their details', failure)
      }
    }),
  )
  return reply
}
