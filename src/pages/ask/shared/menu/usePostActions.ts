/*
 * Carries out what the menu of a post or reply offers. Apart from editing, which just opens the
 * writing page, each entry has a step in a table: what to ask, what to send, what to tell the
 * lists that show the post, and what to say to the member. The runner takes them in that order and
 * tells the lists only after the service has agreed, so a cancelled or refused step leaves what is
 * shown as it was.
 */
import { dispatch } from '@/common/dispatch'
import { errorMessage } from '@/common/feedback/errorCodes'
import { confirmBox, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { editPost } from '../feed/editPost'
import { addBoutiqueQuesetionSelfOrReply, deleteBoutiqueQuesetionSelfOrReply, topReply } from '../posts.api'
import { tellPostChange, tellPostGone } from '../feed/knownPosts'
import type { CommunityQuestion, CommunityReply } from '../posts.types'
import type { MenuEntry } from './menuEntries'

/** A post, or one of its replies. */
export interface Target {
  /**
   * Given with a reply too, as editing and the count of replies need the post it belongs to.
   */
  post: CommunityQuestion
  reply?: CommunityReply
}

interface Step {
  /** Asked before it is sent. */
  question?: () => Parameters<typeof confirmBox>[0]
  /** A falsy answer: nothing has happened. */
  send: (target: Target) => Promise<unknown>
  /**
   * Runs only after a truthy answer, and passes the new state on to whatever list shows the post.
   */
  done: (target: Target) => void
  toasts: (target: Target) => [done: string, failed: string]
}
/**
 * Where there is a reply, it is the one acted on, not its post.
 */
const idOf = ({ post, reply }: Target) => (reply ?? post).id
const essenceName = ({ post, reply }: Target) => t((reply ?? post).essenceStatus ? 'mrl.104812' : 'mrl.104813')
/** These answer nothing when it is done. */
const sent = (request: Promise<unknown>) => request.then(() => true)

/**
 * 'edit' is dealt with before the table is read, and 'report' isn't accepted by the runner at all,
 * so neither has a step.
 */
const STEPS: Record<Exclude<MenuEntry, 'edit' | 'report'>, Step> = {
  top: {
    // Relies on a reply being there, as the menu offers 'top' for replies alone. The present
    // status decides the direction: topStatus 1 sends 'untop' and then tells 0, while 0 or none
    // sends 'top' and tells 1.
    send: ({ reply }) => sent(topReply({ id: reply!.id, type: reply!.topStatus ? 'untop' : 'top' })),
    done: ({ reply }) => tellPostChange(reply!.id, { topStatus: reply!.topStatus ? 0 : 1 }),
    toasts: ({ reply }) => (reply!.topStatus ? [t('mrl.104807'), t('mrl.104808')] : [t('mrl.104809'), t('mrl.104810')]),
  },
  essence: {
    send: (target) => {
      const chosen = { id: idOf(target), type: target.reply ? ('reply' as const) : ('self' as const) }
      const isChosen = (target.reply ?? target.post).essenceStatus
      return sent((isChosen ? deleteBoutiqueQuesetionSelfOrReply : addBoutiqueQuesetionSelfOrReply)(chosen))
    },
    done: (target) =>
      tellPostChange(idOf(target), { essenceStatus: (target.reply ?? target.post).essenceStatus ? 0 : 1 }),
    toasts: (target) => [
      `${essenceName(target)} ${t('mrl.105159').trim()}`,
      `${essenceName(target)}${t('mrl.105224')}`,
    ],
  },
  close: {
    question: () => ({
      title: t('mrl.105057'),
      message: t('mrl.1065841'),
      confirmButtonText: t('mrl.105045'),
      cancelButtonText: t('mrl.105041'),
    }),
    // The answer is passed on as it is, so a falsy one counts as a refusal here.
    send: (target) => dispatch('askCloseSomeOneMessageDatas', { id: idOf(target) }),
    done: (target) => tellPostChange(idOf(target), { status: 1 }),
    toasts: () => [t('mrl.ask.isClosed'), t('mrl.104795')],
  },
  activate: {
    send: (target) => dispatch('askActionSomeOneMessageDatas', { id: idOf(target) }),
    done: (target) => tellPostChange(idOf(target), { status: 0 }),
    toasts: () => [t('mrl.ask.isOpen'), t('mrl.104798')],
  },
  delete: {
    question: () => ({
      title: t('mrl.105057'),
      message: t('mrl.104801') + t('mrl.105064') + t('mrl.104802'),
      confirmButtonText: t('mrl.105064'),
      danger: true,
    }),
    send: (target) =>
      dispatch(target.reply ? 'deleteSomeOneMessageDiscuss' : 'deleteSomeOneMessageQuestion', { id: idOf(target) }),
    // The count stops at zero: a discussNum of 3 becomes 2, while 0 or a missing one gives 0.
    done({ post, reply }) {
      tellPostGone(idOf({ post, reply }))
      // Only replies to the post itself are counted there.
      if (reply && !reply.discussId) tellPostChange(post.id, { discussNum: Math.max(0, (post.discussNum ?? 0) - 1) })
    },
    toasts: () => [t('mrl.105065'), t('mrl.105215')],
  },
}

/** Does what the menu offers, but for what is forbidden to a muted member; whoever shows the post hears of it. `then` is told what has been done. */
export function usePostActions(
  isForbidden: (entry: MenuEntry) => boolean,
  then?: (entry: MenuEntry, target: Target) => void,
) {
  return useSubmit(async (entry: Exclude<MenuEntry, 'report'>, target: Target) => {
    // Comes first so that it holds for editing too, which returns before the table is reached.
    if (isForbidden(entry)) return toast(t('mrl.105252'))
    if (entry === 'edit') return editPost(target.post, target.reply)
    const { question, send, done, toasts } = STEPS[entry]
    // Whoever cancels gets no toast, and nothing is sent.
    if (question && !(await confirmBox(question()))) return
    // Worked out before sending, because `done` may flip topStatus or essenceStatus on this very
    // object; read afterwards, the texts would name the opposite action.
    const [success, failed] = toasts(target)
    try {
      // A falsy answer is thrown so that it ends in the same place as a failed request. This error
      // has no status, so the step's own text for failure is shown.
      if (!(await masked(() => send(target)))) throw new Error('refused')
      done(target)
      toast(success)
      then?.(entry, target)
    } catch (failure) {
      console.warn(entry, failure)
      const { status } = failure as { status?: number }
      // What the service says of its refusal tells more.
      toast(status === 422 ? errorMessage(failure) : failed)
    }
  })
}
