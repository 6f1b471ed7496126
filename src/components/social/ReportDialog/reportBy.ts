import { errorCodeStrings, errorMessage } from '@/common/feedback/errorCodes'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { codeOf } from '@/common/request/failure'
import type { TipoffReport } from '@/contracts/tipoff'

type Report = Omit<TipoffReport, 'Indicator'>

/** For the dialog's `reportResult`: sends the report, says so and closes the dialog. What got lost stays in it, to be sent again. */
export const reportBy =
  (send: (report: Report) => Promise<unknown>, close: () => void) =>
  async ({ Indicator, ...report }: TipoffReport): Promise<void> => {
    try {
      await send(report)
      toast(t('mrl.1065588'))
    } catch (failure) {
      toast(errorMessage(failure))
      // The table knows 0 too: no answer at all.
      const code = codeOf(failure)
      if (!code || !errorCodeStrings[code]) return
    } finally {
      Indicator.close()
    }
    close()
  }
