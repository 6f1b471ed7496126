import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import type { ActionHandler } from './action.types'
import { setCompEvent } from './compEventAction'
import { copyData, setCalculate, setImExport, setLogic, setLogicflow, setWorkfSubmit } from './dataActions'
import { setData, setInterface } from './interfaceAction'
import { setCustomCode } from './scriptAction'
import { setSystemAction } from './systemActions'
import { warningTip } from './messages'
import { setView } from './viewAction'

/** Every type of action by its name. */
export const actionHandlers: Record<string, ActionHandler | undefined> = {
  copyData,
  setCalculate,
  setCompEvent,
  setCustomCode,
  setData,
  setImExport,
  setInterface,
  setLogic,
  setLogicflow,
  setSystemAction,
  setView,
  setWorkfSubmit,
  /** The forms that it opens stand on the platform's site for computers alone. */
  setWorkflow: () => toast(t('mrl.lowCode.startElsewhere')),
  warningTip,
}
