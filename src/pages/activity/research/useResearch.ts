import { computed, ref, shallowRef } from 'vue'
import { dispatch } from '@/common/dispatch'
import { useAnswer } from '@/common/answer/useAnswer'
import { alertBox, confirmBox, showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { counted } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'
import { useLeft } from '@/common/navigation/useLeft'
import { quietly } from '@/common/quietly'
import { isRefused, statusOf } from '@/common/request/failure'
import { keepStored } from '@/common/stored'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { asked, openText } from '@/components/questions/openText'
import { refuseEmoji } from './emoji'
import { useKeptAnswers } from './keptAnswers'
import { SECTION, whyClosed } from './openResearch'
import { buildRecords, countOpen, findGap, followRules, hasRules, preparePaper, type ResearchQuestion } from './paper'
import {
  getAccess,
  getResearchListAction,
  isTran,
  type Lecturer,
  type PageType,
  type ResearchOption,
  type ResearchQuestionary,
  submitDataResearchAction,
} from './research.api'

export interface ResearchOptions {
  type: PageType
  id: string
  businessId?: string
  /** One questionnaire about several people, handed in together. */
  lecturers: readonly Lecturer[]
  /** Opened by its address, or loaded again: nobody has looked yet whether the member may answer, or has done so. */
  isLinked?: boolean
  /** Scrolls a question into view. */
  show: (question: ResearchQuestion) => void
  onAnswered: (recordId: string, lecturers: readonly Lecturer[]) => Promise<void>
  onDone: (recordId?: string) => void | Promise<void>
  /** The server won't have it; the member has been told. */
  onRefused: () => unknown
}
interface Paper {
  research: ResearchQuestionary
  questions: ResearchQuestion[]
}

const REFUSED = 422

/** A questionnaire on the screen: its papers, what the rules make of an answer, and handing in. */
export function useResearch({
  type,
  id,
  businessId,
  lecturers: known,
  isLinked,
  show,
  onAnswered,
  onDone,
  onRefused,
}: ResearchOptions) {
  const isLeft = useLeft()
  const lecturers = shallowRef(known)
  const isBatch = computed(() => lecturers.value.length > 0)
  const chosen = ref('')
  const person = computed({
    get: () => chosen.value || (lecturers.value[0]?.id ?? ''),
    set: (id) => (chosen.value = id),
  })
  const recordOf = (about: string) => lecturers.value.find((lecturer) => lecturer.id === about)?.researchRecordId
  /** By person: going back to one shows the answers as they were. */
  const papers = shallowRef<Record<string, Paper>>({})
  /** Why it can't be answered now. */
  const refusal = ref('')

  /** Goes on only where there is something to answer. */
  async function checkAccess(): Promise<void> {
    const { researchRecordId, lecturers: found = [], ...times } = await getAccess(id, businessId)
    const reason = whyClosed(times)
    if (researchRecordId && !isLeft()) await onAnswered(researchRecordId, found)
    else if (reason) refusal.value = t(reason)
    else return void (lecturers.value = found)
    throw new Error('nothing to answer')
  }
  const { face, load } = useAnswer(
    async () => {
      if (papers.value[person.value]) return papers.value[person.value]
      refusal.value = ''
      if (isLinked) await checkAccess()
      const about = person.value
      const { researchQuestionary: research } = await getResearchListAction(
        type,
        (type === 'answer' && recordOf(about)) || id,
        about || businessId,
      )
      const paper = { research, questions: preparePaper(research, type) }
      if (!research.researchAnswerRecordMaps) kept.restore(about, paper.questions)
      papers.value = { ...papers.value, [about]: paper }
      const section = sessionStorage.getItem(SECTION)
      if (section && !isLeft()) quietly('startProgress', dispatch('startProgress', section))
      return papers.value[about]
    },
    { about: () => chosen.value },
  )

  const research = computed(() => papers.value[person.value]?.research)
  const questions = computed(() => papers.value[person.value]?.questions ?? [])
  const kept = useKeptAnswers([type, id, businessId ?? '0'].join('-'), person, questions)
  const isRuled = computed(() => hasRules(questions.value))
  const isReadOnly = computed(
    () => Boolean(research.value?.researchAnswerRecordMaps) || type === 'answer' || type === 'tranView',
  )
  const isSent = ref(false)

  /** An answer that ends the paper hands it in. A tap may miss: the member is asked, once. */
  async function change(question: ResearchQuestion, option?: ResearchOption): Promise<void> {
    const isOver = isRuled.value && followRules(questions.value, question, option)
    const all = Object.values(papers.value)
    // Of several people the others are still to come.
    if (!isOver || all.length < lecturers.value.length) return
    const isAskedAnyway = all.some((paper) => countOpen(paper.questions))
    if (isAskedAnyway || (await confirmBox({ message: asked('mrl.103871'), confirmButtonText: t('mrl.105042') })))
      await submitForm()
  }

  async function mayLeaveOut(): Promise<boolean> {
    const all = Object.values(papers.value)
    const open = all.reduce((sum, paper) => sum + countOpen(paper.questions), 0)
    if (isBatch.value) {
      const unseen = lecturers.value.length - all.length
      if (open || unseen)
        await alertBox({
          message: counted(
            t('mrl.1072998', {
              1: open + unseen * countOpen(questions.value.map((question) => ({ ...question, answer: [], subs: [] }))),
            }),
          ),
        })
      return !open && !unseen
    }
    if (!open) return true
    if (!isTran(type))
      return confirmBox({
        message: openText([[open, 'mrl.103868']], asked('mrl.103871')),
        confirmButtonText: t('mrl.105042'),
      })
    await alertBox({ message: openText([[open, 'mrl.103868']], t('mrl.103872')) })
    return false
  }

  /** The question that the member was sent back to. */
  const shown = shallowRef<ResearchQuestion>()
  /** What is wrong with it, until it is answered. */
  function errorOf(question: ResearchQuestion): string {
    const gap = question === shown.value ? findGap([question]) : undefined
    return gap ? t(gap.message) : ''
  }
  function tell({ message, question }: NonNullable<ReturnType<typeof findGap>>): void {
    toast(t(message))
    shown.value = question
    show(question)
  }

  /** A rule may end the paper while the member taps the button. */
  const { submit: submitForm } = useSubmit(async () => {
    if (isSent.value || !research.value) return
    const gap = findGap(questions.value)
    if (gap) return tell(gap)
    const { type: kind } = research.value
    const records = Object.entries(papers.value).flatMap(([about, paper]) =>
      buildRecords(paper.questions, kind, type, recordOf(about)),
    )
    if (refuseEmoji(...records.flatMap(({ answer, remark }) => [answer, remark]))) return
    if (!(await mayLeaveOut())) return
    // Too few choices about somebody else.
    const other = Object.entries(papers.value).find(([, paper]) => findGap(paper.questions))
    if (!other) return submitAsk(records)
    person.value = other[0]
    tell(findGap(other[1].questions)!)
  })

  async function submitAsk(records: ReturnType<typeof buildRecords>): Promise<void> {
    try {
      const [sent] = await masked(() =>
        submitDataResearchAction({ type, id, businessId, records, isBatch: isBatch.value }, papers),
      )
      isSent.value = true
      kept.clear()
      // For pages of the platform outside this app.
      keepStored('is_researched', '1', sessionStorage)
      // Whoever has gone on meanwhile stays there.
      if (!isLeft()) await onDone(sent?.researchRecordId)
    } catch (failure) {
      const status = statusOf(failure)
      if (status) showFailure(failure)
      else toast(t('mrl.104026'))
      if (status === REFUSED && isRefused(failure) && !isLeft()) onRefused()
    }
  }

  return {
    face,
    refusal,
    load,
    lecturers,
    person,
    research,
    questions,
    isRuled,
    isReadOnly,
    isSent,
    errorOf,
    change,
    submitForm,
  }
}
