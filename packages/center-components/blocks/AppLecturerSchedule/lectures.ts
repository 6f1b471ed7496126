import { openThing } from '@/common/navigation/openThing'

/** A lesson of a class, or a live that the lecturer holds. */
export interface LecturerScheduleItem {
  id: string
  /** 1 not started, 2 in progress, 3 ended. */
  activityStatus: number
  businessType: number
  businessName: string
  classId?: string
  organizationName?: string
  classroomAddress?: string
  startTime: number
  endTime?: number
  /** Minutes. */
  estimateDuration?: number
  joinNumber?: number
}

const LIVES = [2, 4]
/** Lives open as such, lessons with their class. */
export const openLecture = ({ id, businessType, classId }: LecturerScheduleItem): Promise<boolean> =>
  LIVES.includes(businessType) || !classId ? openThing('live', id) : openThing('class', classId, { isLecturer: true })

const NAMES = ['一起聊聊企业培训', '如何进行组织赋智', '浅谈个体赋能', '在线学习服务平台的搭建']
/** For the page designer. */
export const previewLectures = (count: number): LecturerScheduleItem[] =>
  Array.from({ length: count }, (_, at) => {
    const n = (at + 1) % NAMES.length
    return {
      id: String(at),
      activityStatus: n || 1,
      businessType: n || 1,
      businessName: NAMES[n]!,
      estimateDuration: 60,
      joinNumber: 1668,
      classroomAddress: '大会议室',
      organizationName: '集团>公司>人力资源部>培训组',
      startTime: 1_600_531_200_000,
      endTime: 1_603_152_000_000,
    }
  })
