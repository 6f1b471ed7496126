import { startPlugin } from '../startPlugin'

type Answer = { data: { code: string; content: string } }

export async function voiceAsBusiness(action: 'startWakeup' | 'stopWakeup' | 'startAsr' | 'stopAsr', resolve?: (answer: Answer) => void): Promise<void> {
  const answer = (value: unknown) => resolve?.((typeof value === 'string' ? JSON.parse(value) : value) as Answer)
  await startPlugin('voiceAs', { androidParams: [action], iosParams: [action], androidSuc: answer, iosSuc: answer })
}
