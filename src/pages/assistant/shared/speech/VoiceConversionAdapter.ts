import { dispatch } from '@/common/dispatch'
import { isIOS } from '@/common/platform/platform'
import { quietly } from '@/common/quietly'
import type { SpeechSocketDescriptor } from './speech.api'

export interface SpeechResult {
  /** The whole recording: PCM, 16 bits, 16 kHz. */
  pcmBuffer: Uint8Array
  /** Empty when nothing was understood. */
  resultText: string
  fileId: number
}
export type SpeechFault = 'socketError' | { type: 'networkError' | 'actionError' | 'nativeError' }

/** Each recording ends with exactly one of `recordEnd`, `recordError` and `authRefuse`, or with none after it was cancelled. */
export interface SpeechRecordCallbacks {
  /** The microphone was refused, or there is no service. */
  authRefuse: () => void
  /** "nativeReady": the microphone is allowed; "WSReady": the socket is open; "recording": the phone records. */
  recordStart: (stage: 'nativeReady' | 'WSReady' | 'recording') => void
  recordEnd: (result: SpeechResult) => void
  /** `heard`: what had been said and understood until then; the text may lack its end. */
  recordError: (kind: SpeechFault, detail: unknown, heard: SpeechResult) => void
}

const ALLOWED = 3
const ASKING = 0
/** Milliseconds. Neither phones nor services say when they have given up. */
export const SPEECH_LIMITS = { refusal: 3000, opening: 15_000, result: 15_000 }

const joined = (frames: readonly Uint8Array[]): Uint8Array => {
  const whole = new Uint8Array(frames.reduce((size, { length }) => size + length, 0))
  let at = 0
  for (const frame of frames) {
    whole.set(frame, at)
    at += frame.length
  }
  return whole
}

/** One recording: the phone records, a service writes along over a socket. */
export abstract class VoiceConversionAdapter {
  readonly fileId = Date.now()
  protected readonly audioData: Uint8Array<ArrayBuffer>[] = []
  protected pcmBuffer: Uint8Array = new Uint8Array()
  protected webSoket?: WebSocket
  protected resultText = ''
  /** Failed or cancelled: nothing that comes later counts. */
  private taskFailed = false
  private transcriptionCompleted = false
  private isRecording = false
  private timer?: ReturnType<typeof setTimeout>

  constructor(
    protected readonly wsData: SpeechSocketDescriptor,
    private readonly callbacks: SpeechRecordCallbacks,
  ) {}

  /** The socket is open. */
  protected abstract onopen(): void
  protected abstract onmessage(data: string): void
  /** Tells the service that no more sound comes. */
  protected abstract sendEnd(): void

  /** The text as far as the service has written it. */
  protected get heardText(): string {
    return this.resultText
  }
  private get isOver(): boolean {
    return this.taskFailed || this.transcriptionCompleted
  }
  private limit(ms: number, over: () => void): void {
    clearTimeout(this.timer)
    this.timer = setTimeout(over, ms)
  }

  startTranscription(): void {
    this.checkRecordPermission()
      .then(() => {
        if (this.isOver) return
        this.callbacks.recordStart('nativeReady')
        this.initWebScoket()
        this.limit(SPEECH_LIMITS.opening, () => this.fail({ type: 'networkError' }))
      })
      .catch((failure: unknown) => {
        // No more than the name: the browser's own words hold the address, and with it the authorisation.
        console.info('speech', (failure as Partial<Error> | undefined)?.name)
        if (this.isOver) return
        this.end('taskFailed')
        this.callbacks.authRefuse()
      })
  }

  private checkRecordPermission(): Promise<void> {
    return new Promise((resolve, reject) => {
      const successCb = (code: number) => {
        if (code === ALLOWED) resolve()
        else if (code === ASKING) clearTimeout(this.timer)
        else if (isIOS) reject(new Error('refused'))
        // Android may still ask the member, and says nothing when it doesn't.
        else this.limit(SPEECH_LIMITS.refusal, () => reject(new Error('refused')))
      }
      dispatch('callHandler', 'checkRecordPermission', { successCb, errorCb: reject }).catch(reject)
    })
  }

  private initWebScoket(): void {
    // An empty address would lead to the page's own site.
    if (!this.wsData.url) throw new Error('no speech service')
    const socket = new WebSocket(this.wsData.url)
    this.webSoket = socket
    socket.binaryType = 'arraybuffer'
    socket.onopen = () => {
      if (this.isOver) return socket.close()
      this.callbacks.recordStart('WSReady')
      this.onopen()
    }
    socket.onmessage = ({ data }: MessageEvent<string>) => {
      if (!this.isOver) this.onmessage(data)
    }
    socket.onerror = (event) => this.fail('socketError', event)
    socket.onclose = () => this.fail({ type: 'networkError' })
  }

  protected startVoiceRecord(): void {
    if (this.isRecording || this.isOver) return
    clearTimeout(this.timer)
    this.isRecording = true
    this.callbacks.recordStart('recording')
    const errorCb = (error: unknown) => this.fail({ type: 'nativeError' }, error)
    const successCb = (frame: ArrayBuffer) => {
      if (!this.isOver) this.take(new Uint8Array(frame))
    }
    dispatch('callHandler', 'startRecord', { key: this.fileId, successCb, errorCb }).catch(errorCb)
  }
  private take(frame: Uint8Array<ArrayBuffer>): void {
    if (frame.length) {
      this.audioData.push(frame)
      if (this.isOpen) this.webSoket!.send(frame)
      return
    }
    this.isRecording = false
    this.pcmBuffer = joined(this.audioData)
    if (this.isOpen) this.sendEnd()
    this.limit(SPEECH_LIMITS.result, () => this.fail({ type: 'networkError' }))
  }
  private stopVoiceRecord(): void {
    if (this.isRecording) quietly('record', dispatch('callHandler', 'stopRecord'))
    this.isRecording = false
  }

  private get isOpen(): boolean {
    return this.webSoket?.readyState === WebSocket.OPEN
  }

  /** The member has finished: the text follows. */
  stopTranscription(): void {
    if (this.isOver) return
    // Nothing has been said before the service was ready.
    if (!this.isRecording) return this.audioData.length ? undefined : this.complete()
    this.limit(SPEECH_LIMITS.result, () => this.fail({ type: 'nativeError' }))
    quietly('record', dispatch('callHandler', 'stopRecord'))
  }

  /** Nothing follows. */
  cancelTranscription(): void {
    if (this.isOver) return
    if (this.isOpen) this.sendEnd()
    this.end('taskFailed')
  }

  protected complete(): void {
    if (this.isOver) return
    this.end('transcriptionCompleted')
    const { pcmBuffer, resultText, fileId } = this
    this.callbacks.recordEnd({ pcmBuffer, resultText, fileId })
  }
  protected fail(kind: SpeechFault, detail?: unknown): void {
    if (this.isOver) return
    this.end('taskFailed')
    const { heardText: resultText, fileId } = this
    this.callbacks.recordError(kind, detail, { pcmBuffer: joined(this.audioData), resultText, fileId })
  }
  private end(how: 'taskFailed' | 'transcriptionCompleted'): void {
    this[how] = true
    clearTimeout(this.timer)
    this.stopVoiceRecord()
    this.webSoket?.close()
  }
}
