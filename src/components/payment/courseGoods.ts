interface CourseWay {
  /** Kind of the source: 6 a subject, 8 a learning package. */
  type?: string | number
  sourceId?: string
  subjectId?: string
  classId?: string
}

const OF_SUBJECTS = [5, 6]
const LEARNING_PACKAGE = 8

/** What the member buys to study a course depends on the way there: the course, or the subject or class around it. */
export function courseGoods(courseId: string, { type, sourceId, subjectId, classId }: CourseWay) {
  const kind = Number(type)
  const around = sourceId || subjectId
  const trialId = classId && !around && kind !== LEARNING_PACKAGE ? classId : courseId
  return { trialId, pricedId: around && sourceId && OF_SUBJECTS.includes(kind) ? sourceId : trialId }
}
