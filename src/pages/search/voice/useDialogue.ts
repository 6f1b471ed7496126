/*
 * Holds the state of a spoken dialogue for the page. `ask` sends a question, has the answer read
 * by `readReply` and then speaks, changes `voicepage`, fills `found` or opens a page. Each
 * question, `leave` and `reset` raise `turn`, and an answer that comes back under an older number
 * changes nothing. The settings of the service are shared by all dialogues until the session
 * changes.
 */
import { ref } from 'vue'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { root } from '@/common/root'
import { onSessionChange } from '@/common/session/session'
import { readText } from '@/common/stored'
import { getBotCategory, type Option, unitConfig, type UnitConfig, unitService } from './dialogue.api'
import { readReply } from './readReply'
import { speak, stopSpeech } from './speech'

/** Kept after the first time. */
let config: UnitConfig | undefined
let botCategoryData: Record<string, string> | undefined
onSessionChange(() => (config = botCategoryData = undefined))

const MY_TASKS = 0
/**
 * An empty list gives an empty text.
 */
const oneOf = (texts: string[]) => texts[Math.floor(Math.random() * texts.length)] ?? ''

/** What the member said goes to the dialogue service; its answer is spoken, opens a page, asks back or starts a search. */
export function useDialogue() {
  /** 1 dialogue, 2 options to choose from, 3 nothing understood, 4 what was found. */
  const voicepage = ref(1)
  const voicedialogRequest = ref('')
  const voicedialogResponse = ref('')
  const selectItem = ref<Option[]>([])
  const searchText = ref('')
  const found = ref<{ area: string; keyword: string }>()
  let sessionId = ''
  /** Answers for a dialogue that was begun anew, or left, are dropped. */
  let turn = 0

  // Leaves the texts and results on the page as they are; `reset` clears them as well.
  function leave(): void {
    turn++
    stopSpeech()
  }
  function reset(): void {
    leave()
    voicepage.value = 1
    // Clearing `sessionId` too makes the next question open a new dialogue.
    voicedialogRequest.value = voicedialogResponse.value = searchText.value = sessionId = ''
    selectItem.value = []
    found.value = undefined
  }
  async function say(text: string): Promise<void> {
    voicedialogResponse.value = text
    await speak(text)
  }

  // Takes the number of the question that led here, because the settings are fetched after the
  // check in `ask` and the member may have left meanwhile.
  async function searchMyTask(own: number): Promise<void> {
    const { value } = await masked(() => dispatch('personalCenterConfig', { key: 'APP_USER_CENTER_CONFIG' }))
    if (own !== turn) return
    const entries = readText<{ cn?: { id: number; isShow?: boolean }[] }>(value, {}).cn ?? []
    const entry = entries.find(({ id }) => id === MY_TASKS)
    // Not awaited, so the page opens without waiting for the sound. An entry that is missing
    // counts as hidden: then the other text is spoken and no page opens.
    void say(t(entry?.isShow ? 'mrl.102043' : 'mrl.102044'))
    if (entry?.isShow)
      await openPage({ path: '/profile/mytasks', query: { taskStatus: '1,2,3,4', type: '1,2,3,4,5,6,7,8,9' } })
  }

  async function ask(query: string): Promise<void> {
    voicedialogRequest.value = query
    // From here on, an earlier question that is still under way is out of date.
    const own = ++turn
    try {
      const reply = await masked(async () => {
        // Both are fetched side by side, and only while they aren't known yet. They are kept once
        // both have arrived, so after a failure the next question tries again.
        const [{ serviceId, version, botId }, categories] = await Promise.all([
          config ?? unitConfig(),
          botCategoryData ?? getBotCategory(),
        ])
        config = { serviceId, version, botId }
        botCategoryData = categories
        return readReply(
          await unitService({
            log_id: String(Date.now()),
            version,
            service_id: serviceId,
            session_id: sessionId,
            request: { query, user_id: root.global.currentUser?.id ?? '', hyper_params: { bernard_level: 0 } },
            dialog_state: { contexts: { SYS_REMEMBERED_SKILLS: [botId] } },
          }),
          categories,
        )
      })
      // Must come before anything is changed: a late answer would overwrite the newer dialogue's
      // page and session.
      if (own !== turn) return
      // A session lasts for one follow-up only: it is cleared at each answer, and a question back
      // sets it again below.
      sessionId = ''
      if (reply.kind === 'say') return await say(reply.text)
      if (reply.kind === 'failure') voicepage.value = 3
      if (reply.kind === 'clarify') {
        voicepage.value = 2
        sessionId = reply.sessionId
        selectItem.value = reply.options
      }
      if (reply.kind === 'collection') {
        void say(oneOf([t('mrl.186535'), t('mrl.186536')]))
        await openPage(`/profile/myCollection/${root.global.currentUser?.id ?? ''}`)
      }
      if (reply.kind === 'tasks') await searchMyTask(own)
      if (reply.kind === 'search') {
        // Without a word for the thing itself the box shows the keyword. For 我想学安全课程 both are 安全,
        // the area is `course`, and page 4 shows the results.
        searchText.value = reply.searchText ?? reply.keyword
        found.value = { area: reply.area, keyword: reply.keyword }
        voicepage.value = 4
      }
    } catch (failure) {
      console.warn('dialogue', failure)
      // A question that was given up fails without a message.
      if (own === turn) toast(t('mrl.102039'), { position: 'middle' })
    }
  }
  return { voicepage, voicedialogRequest, voicedialogResponse, selectItem, searchText, found, leave, reset, say, ask }
}
