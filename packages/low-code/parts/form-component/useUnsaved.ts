import { bus } from '@/common/bus'
import { confirmBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { useLeaveQuestion } from '@/common/navigation/leaveQuestion'
import type {} from '../../core/events/busEvents'
import { usePage } from '../../core/page'

/**
 * Back is tapped soon: what the member has typed into a form isn't gone with it. No draft is kept, as elsewhere: only the
 * author of a page knows what sends its form, and what was sent would stand in the next one.
 */
export function useUnsaved(value: () => unknown) {
  let before: string | undefined
  /** "Me" is kept while the member is elsewhere, and its forms with it. */
  const page = usePage()
  const { query } = page
  const isKept = query.useType === 'personal' && query.screen === 'mobile'
  const read = () => JSON.stringify(value())
  const settle = () => void (before = undefined)
  // An action of the page has sent it, too.
  bus.on('tapSent', (sent) => void (sent === page && settle()))
  useLeaveQuestion(
    () =>
      isKept ||
      before === undefined ||
      before === read() ||
      confirmBox({
        message: t('mrl.lowCode.dropQuestion'),
        confirmButtonText: t('mrl.lowCode.drop'),
        danger: true,
      }),
  )
  return {
    /** The member begins: what stands now is nothing that they have typed. */
    begin: () => void (before ??= read()),
    settle,
  }
}
