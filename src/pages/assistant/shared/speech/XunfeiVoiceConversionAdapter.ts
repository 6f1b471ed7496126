/*
 * Talks to a service that takes sound as soon as the socket is open, so recording starts there
 * without waiting for a reply. Final segments are added to `resultText`, the one still changing is
 * kept apart, and the last result completes the recording.
 */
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
  /** The segment that the service still changes. */
  private open = ''

  /**
   * When a recording breaks off, final "一，" and open "二" give "一，二".
   */
  protected override get heardText(): string {
    return this.resultText + this.open
  }
  protected onopen(): void {
    this.startVoiceRecord()
  }
  protected onmessage(data: string): void {
    const message = readText<RtasrMessage>(data, {})
    if (message.action === 'error') return this.fail({ type: 'actionError' })
    if (message.action !== 'result') return
    const { cn, ls } = readText<Segment>(message.data, {})
    const words = cn?.st?.rt?.[0]?.ws?.map(({ cw }) => cw?.[0]?.w ?? '').join('') ?? ''
    // As text, 0 and "0" both count as final; a missing type doesn't.
    const isFinal = String(cn?.st?.type) === FINAL
    if (isFinal) this.resultText += words
    this.open = isFinal ? '' : words
    if (ls) this.complete()
  }
  protected sendEnd(): void {
    this.webSoket!.send('{"end": true}')
  }
}
