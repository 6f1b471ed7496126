import { computed, nextTick, ref, watch } from 'vue'
import { alertBox, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { useBesideParams, usePageRoute } from '@/common/navigation/pageParams'
import { useLeft } from '@/common/navigation/useLeft'
import { quietly } from '@/common/quietly'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { ASSISTANT, CREATION, EXPERTS, type Assistant, type ChatResource, type StoredChat } from '../shared/chat.types'
import { asSearch, hasFollowUps, makeRequest, type ChatSubject } from './chatRequest'
import type { Asked } from './input/InputBar.vue'
import { useTutor } from './tutor/useTutor'
import { useAccess } from './useAccess'
import { useConversation } from './useConversation'
import { handleAsk, noteQuestion, useCourseGuide } from './useCourseGuide'
import { useKeptSession } from './useKeptSession'
import { useSubject } from './useSubject'
import { readView, TALK } from './view'

/** The page of the assistant: its address says what is shown, and each view has a conversation of its own. */
export function useChatPage({
  scrollToEnd,
  scrollToStart,
  clearBox,
}: Record<'scrollToEnd' | 'scrollToStart' | 'clearBox', () => unknown>) {
  const route = usePageRoute()
  const beside = useBesideParams<{ assistant: Assistant; isHandedOver: boolean; sessionId: string }>()
  const query = computed(() => route.value.query as Record<string, string | undefined>)
  const view = computed(() => readView(query.value))
  const assistant = computed(() => (view.value.active ? beside.value.assistant : undefined))
  const isLeft = useLeft()
  /** Whoever reads another page meanwhile finds it at the answer. */
  const tell = (message: string) => isLeft() || quietly('notice', alertBox({ message, className: 'aigc-alert' }))

  const replyVal = ref('')
  const access = useAccess()
  const { subject, resource, examAnswer, isLoading, hasFailed, choose, findSubject } = useSubject()
  const about = computed<ChatSubject>(() => ({ ...view.value, ...subject, assistant: assistant.value }))
  const tutor = useTutor(tell, (answer) => (replyVal.value ||= answer))
  const talk = useConversation({ tell, goesOn: () => hasFollowUps(about.value) && access.hasFollowUps() })
  const { conversation } = talk
  /** Of what the page shows: behind an open question of the tutor the conversation goes on, and the other way round. */
  const isBusy = computed(() => (tutor.tutorQuestion.value ? tutor.loading.value : conversation.loading))

  function begin(chat?: StoredChat): void {
    talk.begin(chat)
    tutor.reset()
    void (chat ? scrollToEnd() : scrollToStart())
  }
  /** What is found late takes the place of nothing that was begun meanwhile. */
  function show(chat: StoredChat): void {
    if (conversation.chatList.length) return
    talk.begin(chat)
    void scrollToEnd()
  }
  const kept = useKeptSession(conversation, show)
  const addressOf = () => {
    const { knowledgeId, courseId, businessId, id } = query.value
    return JSON.stringify([
      view.value.chatType,
      view.value.active,
      assistant.value?.id,
      knowledgeId,
      courseId,
      businessId,
      id,
    ])
  }
  const find = () => quietly('subject', findSubject(view.value.chatType, query.value))
  /** What is being written in each view. */
  const written = new Map<string, string>()
  let asked = ''
  /** A question that got no answer yet may have to be asked again. */
  const unanswered = () => {
    const [last] = conversation.chatList.slice(-1)
    return last?.role === 'assistant' && !last.content ? asked : ''
  }
  // At once: what is asked right after a step belongs to the new view.
  watch(
    addressOf,
    (now, before) => {
      if (before) written.set(before, replyVal.value || unanswered())
      begin()
      clearBox()
      replyVal.value = written.get(now) ?? ''
      if (view.value.fromCourseGuide) {
        const { knowledgeId = '', courseId = '' } = query.value
        choose()
        Object.assign(subject, { knowledgeId, businessId: courseId })
      } else if (kept.resource()) choose(kept.resource())
      else find()
      void kept.resume()
    },
    { immediate: true, flush: 'sync' },
  )

  watch(
    [() => view.value.chatType, () => subject.knowledgeId],
    ([chatType, knowledgeId]) => quietly('tutor', tutor.getTutorList(chatType, knowledgeId)),
    { immediate: true },
  )

  /** A conversation lies over its home or list: one step back leads there. */
  const openTalk = (partner?: Assistant) =>
    openPage({
      path: '/aigc',
      query: { ...query.value, type: TALK },
      params: partner ? { assistant: partner } : {},
    })
  // Without the one it was held with, after a link, there is nothing to talk to.
  watch(
    () => [CREATION, EXPERTS].includes(view.value.chatType as 5) && view.value.active && !assistant.value,
    (isLost) => {
      if (isLost)
        quietly(
          'list',
          openPage({ path: '/aigc', query: { view: view.value.chatType, tab: view.value.tab } }, { replace: true }),
        )
    },
    { immediate: true },
  )

  function ask({ value, contentHtml, questionInfo }: Asked, isAddOne = false): void {
    asked = value
    const { chatList, sessionId, chatId } = conversation
    const question = asSearch(value, about.value, chatList)
    talk.push({ role: 'user', content: question, ...(contentHtml && { contentHtml }) })
    talk.sendChat(makeRequest(question, conversation.chatList, about.value, { sessionId, chatId, questionInfo }))
    noteQuestion()
    if (!isAddOne && query.value.isVideo) handleAsk(question, query.value)
  }
  const { submit: reply } = useSubmit<[asked?: Partial<Asked>, isAddOne?: boolean]>(async (asked = {}, isAddOne) => {
    if (isBusy.value) return
    const value = asked.value || replyVal.value.trim() || asked.questionInfo?.question
    if (!value) return toast(`${t('mrl.371522083882143744')}${t('mrl.exclamation')}`)
    if (!view.value.active) {
      const home = addressOf()
      await openTalk()
      written.delete(home)
      if (!view.value.active) return
    }
    replyVal.value = ''
    clearBox()
    if (tutor.tutorQuestion.value) tutor.submitTutorQue(value)
    else ask({ ...asked, value }, isAddOne)
    await scrollToEnd()
  })

  async function openChat(chat: StoredChat): Promise<void> {
    const { chatType, active, fromCourseGuide } = view.value
    if (!fromCourseGuide) {
      if (chatType !== ASSISTANT || assistant.value) await openPage('/aigc', { replace: true })
      if (chatType !== ASSISTANT || assistant.value || !active) await openTalk()
    }
    begin(chat)
  }

  const guide = useCourseGuide({
    write: (question) => (replyVal.value = question),
    show,
    // What the member has begun to change, or sent already, isn't sent for them.
    ask(question, isAddOne) {
      if (replyVal.value !== question) return
      // It is no answer to what the tutor asks.
      tutor.leaveTutor()
      void reply({}, isAddOne)
    },
  })
  watch(
    () => route.value.fullPath,
    () => {
      const { isHandedOver, sessionId } = beside.value
      // Loaded anew, the page finds the conversation that the question has begun.
      if (view.value.fromCourseGuide) quietly('course', guide.enter(query.value, Boolean(isHandedOver && !sessionId)))
      else guide.stop()
    },
    { immediate: true },
  )

  function choosesSubject(chosen: ChatResource): void {
    choose(chosen)
    kept.forget({ resource: { ...chosen } })
    begin()
  }
  return {
    view,
    assistant,
    subject,
    resource,
    examAnswer,
    isLoading,
    hasFailed,
    find,
    access,
    tutor,
    conversation,
    isBusy,
    replyVal,
    reply,
    openTalk,
    openChat,
    newChat: () => {
      kept.forget()
      begin()
      void nextTick(clearBox)
    },
    choosesSubject,
    changeChatType: (type: number) => openPage({ path: '/aigc', query: { view: type } }, { replace: true }),
    push: talk.push,
    askAgain: talk.askAgain,
    stop: () => (tutor.tutorQuestion.value ? tutor.stop() : talk.pauseChat()),
  }
}
