import { computed, ref } from 'vue'
import { useAnswer, type Answer } from '@/common/answer/useAnswer'
import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import { errorMessage } from '@/common/feedback/errorCodes'
import { alertBox } from '@/common/feedback/feedback'
import { plainText } from '@/common/html/markupText'
import { t } from '@/common/i18n/i18n'
import { goBack, openPage } from '@/common/navigation/navigation'
import { onReturn } from '@/common/navigation/onReturn'
import { useLeft } from '@/common/navigation/useLeft'
import { quietly } from '@/common/quietly'
import { codeOf, isRefused } from '@/common/request/failure'
import { getModuleCoverUrl } from '@/common/settings/addresses'
import { useLoginStore } from '@/common/stores/login/login.store'
import { makeHandOver } from '@/components/study/handOver'
import type { SubjectInfo, SubjectRegisterRequest } from '@/contracts/subject'
import { getUrlStatus } from './handOffs'
import { getSubjectType, newRegisterSubject, registerSubject, type SubjectKind } from './subject.api'
import { renewChapters } from './subjectInfo'
import { handleSuperviseSubject } from './supervise'

const MAP = 2
const COMPUTERS = 1
const LEARNING_PACKAGE = 8

/** The page that leads on to a learning map has asked for its subject already. */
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
  const isLeft = useLeft()
  const isHere = () => !isLeft()
  const isRegister = ref(false)
  const isSupervising = ref(false)

  function openMap(): Promise<void> {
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

  async function openLink(url: string): Promise<void> {
    const isMember = useLoginStore().isLogin
    if (!isForAll && isMember) await registerSubject({ subjectId })
    if (!isHere()) return
    // First, so that Back leads from the link to the page before this one.
    await goBack()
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
    if (!isMap && Number(subjectType) === MAP) {
      // What guests are shown knows nothing of the member.
      if (!isForAll) mapped.give(subjectId, subject)
      return void (await openMap())
    }
    // Where no price can be had, the service itself says no.
    if (subject.url && !(await owes?.().catch(() => false))) return void (await openLink(subject.url))
    if (subject.studyProgress?.id) quietly('registration', register())
    if (subject.isSupervise && !isForAll && useLoginStore().isLogin) {
      isSupervising.value = true
      const mayStudy = await handleSuperviseSubject(subjectId).finally(() => (isSupervising.value = false))
      if (!isHere()) return undefined
      if (!mayStudy) return void (await goBack())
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
    if (!isRefused(failure) || !codeOf(failure) || !useLoginStore().isLogin || !isHere()) return
    await alertBox({ title: t('mrl.105046'), message: errorMessage(failure) })
    if (isHere()) await goBack()
  }

  const answer: Answer<SubjectInfo | undefined> = useAnswer(
    async () => {
      if (answer.data.value) return renewChapters(answer.data.value)
      try {
        return await enter()
      } catch (failure) {
        void tellRefusal(failure)
        throw failure
      }
    },
    { isEmpty: () => false, immediate: false },
  )
  void answer.load()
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
