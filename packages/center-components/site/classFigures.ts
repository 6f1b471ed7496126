/*
 * Works out the figures and rows of a class teacher from the book of classes. `managedClasses` is
 * the base: averages, rate rows and trainee lists start from its rows, narrowed by the `range` of
 * the query. The two rates are computed class by class in `rateOf` and turned into text by
 * `percent`. Nothing is kept here between calls.
 */
import type { ClassStudentRecord } from '@/pages/classes/manage/manage.api'
import { activitiesOf, bookOf, checkRole } from '@/pages/classes/site/classBook'
import type { SiteCall } from '~/local/site/types'
import { isThisYear } from './lecturerBook'

const ENDED = [7, 8]

export interface ManagedRow {
  id: string
  className: string
  coverPath?: string
  status: number
  startTime: number
  endTime: number
  registerEndTime?: number
  /**
   * Enrolments with status 2; those with status 1 are counted in `enlistNum`.
   */
  studentNum: number
  /** What waits for the teacher. */
  enlistNum: number
  /**
   * Sign-in entries of this class whose `leaveStatus` is 1.
   */
  unAuditNum: number
  classType: number
  trainType: number
}

type Rate = 'join' | 'graduate'
/** Per cent of the trainees who came to the sign-ins so far, or who have done all that is required. */
function rateOf(call: SiteCall, classId: string, rate: Rate): number {
  const { signs, signed, studentsOf } = bookOf(call)
  const students = studentsOf(classId)
  // A class without trainees or past sign-ins has a whole of 0 and gets 0, where a division would
  // give NaN.
  const share = (part: number, whole: number) => (whole ? (100 * part) / whole : 0)
  if (rate === 'join') {
    // Sign-ins still running or to come are left out, since trainees missing there would lower the
    // rate too early.
    const past = signs.filter((sign) => sign.classId === classId && sign.endTime < Date.now()).map(({ id }) => id)
    // Leave doesn't count as coming, yet the trainee stays in the whole: 17 entries without leave,
    // for 2 sign-ins and 10 trainees, give 100 * 17 / 20 = 85.
    const came = signed.filter(({ signId, leaveStatus }) => past.includes(signId) && !leaveStatus)
    return share(came.length, past.length * students.length)
  }
  // Optional activities are passed over. Where none is required, `every` holds and the trainee
  // counts as through.
  const through = students.filter(({ id }) =>
    activitiesOf(call, classId, id).every(
      ({ required, classStudentActivityProgress: own }) => !required || own?.finishStatus,
    ),
  )
  return share(through.length, students.length)
}

/** The classes that a class teacher looks after, as the classes themselves stand. `range` 1: those of this year. */
export function managedClasses(call: SiteCall, range?: unknown): ManagedRow[] {
  const book = bookOf(call)
  return Object.values(call.company.classes)
    .map(({ id }): ManagedRow => {
      // The defaults keep a row complete; a missing start becomes 0, which `average` takes as
      // already begun.
      const {
        className = '',
        coverPath,
        status = 0,
        startTime = 0,
        endTime = 0,
        registerEndTime,
        classType = 1,
      } = book.infoOf(id)
      const enrolled = (state: number) => book.enrolments.filter((one) => one.classId === id && one.status === state)
      // Signed entries name only their sign-in, so those of the class are found through these ids.
      const signIds = book.signs.filter(({ classId }) => classId === id).map((sign) => sign.id)
      return {
        id,
        className,
        coverPath,
        status,
        startTime,
        endTime,
        registerEndTime,
        studentNum: enrolled(2).length,
        enlistNum: enrolled(1).length,
        unAuditNum: book.signed.filter(({ signId, leaveStatus }) => leaveStatus === 1 && signIds.includes(signId))
          .length,
        classType,
        trainType: 2,
      }
    })
    .filter(({ startTime }) => Number(range) !== 1 || isThisYear(startTime))
}
export const isEnded = ({ status }: { status: number }): boolean => ENDED.includes(status)
/**
 * Keeps one decimal at most: 66.666 reads 66.7% and 50 reads 50%.
 */
export const percent = (rate: number): string => `${Math.round(rate * 10) / 10}%`
/**
 * Mean of the class rates, in which a small class weighs as much as a large one: 100 and 50 give
 * 75%. Classes that haven't begun are left out, and with none begun the divisor 1 gives 0%.
 */
export function average(call: SiteCall, rate: Rate): string {
  const begun = managedClasses(call, call.query.range).filter(({ startTime }) => startTime < Date.now())
  return percent(begun.reduce((sum, { id }) => sum + rateOf(call, id, rate), 0) / (begun.length || 1))
}

/** Rows behind the two rates, for whoever still looks after classes. */
export const rateRows = (call: SiteCall, rate: Rate) => {
  checkRole(call)
  // Splits a list such as "7,8". An absent status would leave one empty piece that matches no
  // class, so empty pieces are dropped and no filter applies.
  const states = String(call.query.status ?? '')
    .split(',')
    .filter(Boolean)
  return managedClasses(call, call.query.range)
    .filter(({ status }) => !states.length || states.includes(String(status)))
    .map((row) => ({ ...row, rate: percent(rateOf(call, row.id, rate)) }))
}

export interface ClassStudentRow extends Pick<ClassStudentRecord, 'id'> {
  fullName: string
  classId: string
  className: string
  organizationName: string
}
/**
 * Gives a row for each enrolment with status 2 whose member is found; without a member the inner
 * list is empty and no row appears. Someone in two classes has two rows, which is why the id joins
 * class and member.
 */
export function classStudents(call: SiteCall): ClassStudentRow[] {
  const { members } = call.company
  const { enrolments } = bookOf(call)
  return managedClasses(call, call.query.range).flatMap(({ id: classId, className }) =>
    enrolments
      .filter((one) => one.classId === classId && one.status === 2)
      .flatMap(({ memberId }) => members.filter(({ id }) => id === memberId))
      .map(({ id, fullName, organization }) => ({
        id: `${classId}-${id}`,
        fullName,
        classId,
        className,
        organizationName: organization.name,
      })),
  )
}
