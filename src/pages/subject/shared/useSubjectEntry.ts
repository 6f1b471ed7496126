import { computed, ref, watch } from 'vue'
import { useAnswer, type Answer } from '@/common/answer/useAnswer'
import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import { errorMessage } from '@/common/feedback/errorCodes'
import { alertBox } from '@/common/feedback/feedback'
import { plainText } from '@/common/html/markupText'
import { t } from '@/common/i18n/i18n'
import { goBack, openPage, useAppRouter } from '@/common/navigation/navigation'
import { onReturn } from '@/common/navigation/onReturn'
import { useLeft } from '@/common/navigation/useLeft'
import { quietly } from '@/common/quietly'
import { codeOf, isRefused } from '@/common/request/failure'
import { getModuleCoverUrl } from '@/common/settings/addresses'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSubjectStore } from '@/common/stores/study/subject.store'
import { makeHandOver } from '@/components/study/handOver'
import type { SubjectInfo, SubjectRegisterRequest } from '@/contracts/subject'
import { getUrlStatus } from './handOffs'
import { getSubjectType, newRegisterSubject, registerSubject, type SubjectKind } from './subject.api'
import { updateSubjectChapters } from './subjectInfo'
import { handleSuperviseSubject } from './supervise'

const MAP = 2
const COMPUTERS = 1
const LEARNING_PACKAGE = 8

/** That a subject is a map is known once it has been asked for. */
const mapped = makeHandOver<SubjectInfo>()

interface Entry {
  /** Where it isn't the id that the member is registered with. */
  subjectId?: string
  load: () => Promise<SubjectInfo>
  /** What the member is registered with. */
  source: () => SubjectRegisterRequest
  /** Says which page the subject has; nothing: this one. */
  kind?: () => SubjectKind | undefined
  /** The page is the learning map itself. */
  isMap?: boolean
  /** The page serves whoever comes: nobody is supervised here, and a subject that is a link counts nobody in. */
  isForAll?: boolean
  /** Whether it must be bought first: then a subject that is a link stands here and is sold. */
  owes?: () => Promise<boolean>
  onRegistered?: () => void
}

/** Loads the subject of a page, or leads on to where it belongs; what was studied meanwhile shows when the member comes back. */
export function useSubjectEntry({
  subjectId = '',
  load,
  source,
  kind,
  isMap = false,
  isForAll = false,
  owes,
  onRegistered,
}: Entry) {
  subjectId ||= source().subjectId
  const store = useSubjectStore()
  const isLeft = useLeft()
  const isHere = () => !isLeft()
  const isRegister = ref(false)
  const isSupervising = ref(false)

  /** Told first, so that Back leads from the link, or from the refusal, to the page before this one. */
  async function leave(): Promise<void> {
    const hasMoved = new Promise<void>((done) => {
      const end = useAppRouter().afterEach(() => {
        end()
        done()
      })
    })
    goBack()
    await hasMoved
  }

  function openMap(subject?: SubjectInfo): Promise<void> {
    if (subject && !isForAll && useLoginStore().isLogin) mapped.give(subjectId, subject)
    const { type, isRequired, sourceId } = source()
    return openPage(
      {
        name: 'subject-detail-game',
        params: { id: subjectId },
        query: Number(type) === LEARNING_PACKAGE ? { type, isRequired, sourceId } : {},
      },
      { replace: true },
    )
  }

  /** Two tries may both get their answer: only one leads away from here. */
  let isLeaving = false
  const mayLeave = () => isHere() && !isLeaving && (isLeaving = true)

  async function openLink(url: string): Promise<void> {
    const isMember = useLoginStore().isLogin
    if (!isForAll && isMember) await registerSubject({ subjectId })
    if (!mayLeave()) return
    await leave()
    const sectionId = await dispatch('jumpToUrl', { url, title: 'mrl.105264', id: subjectId })
    if (isMember) quietly('opened link', getUrlStatus(String(sectionId)))
  }

  async function register(): Promise<void> {
    isRegister.value = (await newRegisterSubject(source())) === true
    onRegistered?.()
  }

  async function enter(): Promise<SubjectInfo | undefined> {
    const known = kind?.()
    if (!isMap && known?.subjectType === MAP) return void (await openMap())
    const [{ subjectType, publishClient }, subject] = await Promise.all([
      known ??
        (isMap ? { subjectType: MAP } : getSubjectType(subjectId).catch((): SubjectKind => ({ subjectType: 0 }))),
      (isMap && mapped.take(subjectId)) || load(),
    ])
    if (!isHere()) return undefined
    if (Number(publishClient) === COMPUTERS)
      return void (await openPage(
        { name: 'errorPage', query: { errorTitle: t('mrl.subject.computerOnly') } },
        { replace: true },
      ))
    if (!isMap && Number(subjectType) === MAP) return void (await openMap(subject))
    // Where no price can be had, the service itself says no.
    if (subject.url && !(await owes?.().catch(() => false))) return void (await openLink(subject.url))
    if (subject.studyProgress?.id) quietly('registration', register())
    if (subject.isSupervise && !isForAll && useLoginStore().isLogin) {
      isSupervising.value = true
      const mayStudy = await handleSuperviseSubject(subjectId).finally(() => (isSupervising.value = false))
      if (!isHere()) return undefined
      if (!mayStudy) return void (mayLeave() && (await leave()))
    }
    quietly(
      'share card',
      dispatch('wechatConfig', {
        title: subject.name,
        imgUrl: getModuleCoverUrl(subject.coverPath ?? subject.cover, 'subject', true),
      }),
    )
    return subject
  }

  /** The service says why not, and another try would hear the same. */
  async function tellRefusal(failure: unknown): Promise<void> {
    if (!isRefused(failure) || !codeOf(failure) || !useLoginStore().isLogin || !mayLeave()) return
    await alertBox({ title: t('mrl.105046'), message: errorMessage(failure) })
    if (isHere()) await leave()
  }

  let isLoaded = false
  const answer: Answer<SubjectInfo | undefined> = useAnswer(
    async () => {
      // The store holds one subject, and may have shown another meanwhile.
      if (isLoaded && store.subjectInfo.id === subjectId) {
        await updateSubjectChapters({ subjectId })
        // On a slow line the member may have gone on to another one.
        return store.subjectInfo.id === subjectId ? (store.subjectInfo as SubjectInfo) : answer.data.value
      }
      try {
        const subject = await enter()
        isLoaded = Boolean(subject)
        return subject
      } catch (failure) {
        void tellRefusal(failure)
        throw failure
      }
    },
    { isEmpty: () => false },
  )

  watch(
    () => store.subjectInfo,
    (subject) => {
      if (isLoaded && subject.id === subjectId) answer.data.value = subject as SubjectInfo
    },
  )
  onReturn(answer.load)
  bus.on('goodsPaid', (goodsId) => {
    const { url } = answer.data.value ?? {}
    if (url && goodsId === subjectId) quietly('bought link', openLink(url))
  })

  return {
    subject: answer.data,
    /** Of the page: names may hold markup. */
    title: computed(() => plainText(answer.data.value?.name ?? '') || t('mrl.105075')),
    face: answer.face,
    load: answer.load,
    isRegister,
    isSupervising,
    isHere,
  }
}
