import { readText } from '@/common/stored'
import { VoiceConversionAdapter } from './VoiceConversionAdapter'

interface RtasrMessage {
  action?: 'started' | 'result' | 'error'
  /** JSON text. */
  data?: string
}
interface Segment {
  cn?: { st?: { type?: number | string; rt?: { ws?: { cw?: { w?: string }[] }[] }[] } }
  /** The last result. */
  ls?: boolean
}
const FINAL = '0'

export class XunfeiVoiceConversionAdapter extends VoiceConversionAdapter {
  protected onopen(): void {
    this.startVoiceRecord()
  }
  protected onmessage(data: string): void {
    const message = readText<RtasrMessage>(data, {})
    if (message.action === 'error') return this.fail({ type: 'actionError' })
    if (message.action !== 'result') return
    const { cn, ls } = readText<Segment>(message.data, {})
    const words = cn?.st?.rt?.[0]?.ws?.map(({ cw }) => cw?.[0]?.w ?? '').join('') ?? ''
    if (String(cn?.st?.type) === FINAL) this.resultText += words
    if (ls) this.complete()
  }
  protected sendEnd(): void {
    this.webSoket!.send('{"end": true}')
  }
}
