import type { Actions } from '@/common/dispatch'
import { startPlugin } from '../startPlugin'

type Answer = { data: { code: string; content: string } }

export const voiceAsBusiness: Actions['voiceAsBusiness'] = async (action, resolve) => {
  const answer = (value: unknown) => resolve?.((typeof value === 'string' ? JSON.parse(value) : value) as Answer)
  await startPlugin('voiceAs', { androidParams: [action], iosParams: [action], androidSuc: answer, iosSuc: answer })
}
