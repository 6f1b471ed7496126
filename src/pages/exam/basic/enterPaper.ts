import { mountOver } from '@/common/navigation/mountOver'
import { openPage, type PageTarget } from '@/common/navigation/navigation'
import { askHere } from '@/common/navigation/stillHere'
import type { ExamInfo } from '@/contracts/exam'
import { checkExamCode } from '../shared/exam.api'
import ExamPassword from './ExamPassword.vue'
import { STATE } from './examState'

/** Asks for the exam's password, and for the member's own code when an attempt goes on; false when they give up. */
function askCodes(exam: ExamInfo, isContinue: boolean): Promise<boolean> {
  return new Promise((resolve) => {
    const remove = mountOver(ExamPassword, {
      exam,
      isContinue,
      onClose(isAdmitted: boolean) {
        remove()
        resolve(isAdmitted)
      },
    })
  })
}

/** Opens the paper once the server has admitted the member. */
export async function enterPaper(exam: ExamInfo, code: number, query: PageTarget['query'] = {}): Promise<void> {
  const { id, isSetAccessSecret, isSetPersonalCode } = exam
  const isContinue = code === STATE.goesOn
  // An attempt that is open asks for the member's own code, and for the password beside it: the server checks both at once.
  if (isContinue ? isSetPersonalCode : isSetAccessSecret) {
    if (!(await askCodes(exam, isContinue))) return
  } else if (isSetPersonalCode)
    await askHere(() => checkExamCode({ examId: id, accessSecret: '', personalCode: '', needCheckPersonalCode: 0 }))
  // An attempt that has ended meanwhile doesn't go on, and nobody has asked for another one.
  await openPage({ name: 'activity-exam', params: { type: 'answer-paper', id, isChosen: !isContinue }, query })
}
