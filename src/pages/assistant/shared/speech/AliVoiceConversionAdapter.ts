/*
 * Talks to a transcription service over the socket that the base class opens. An open socket only
 * sends StartTranscription; recording waits for the reply TranscriptionStarted. Sentences gather
 * by index until TranscriptionCompleted makes them the result, while TaskFailed ends the recording
 * as an error.
 */
import { readText } from '@/common/stored'
import { VoiceConversionAdapter } from './VoiceConversionAdapter'

const LETTERS = 'abcde0123456789'
/** An id as the service wants it. */
export const createHexRandomString = (length = 32): string =>
  Array.from({ length }, () => LETTERS[Math.floor(Math.random() * LETTERS.length)]).join('')

const namespace = 'SpeechTranscriber'
const SOUND = {
  format: 'pcm',
  sample_rate: 16000,
  enable_intermediate_result: true,
  enable_punctuation_prediction: true,
  enable_inverse_text_normalization: true,
  special_word_filter: true,
  enable_words: true,
}

interface TranscriberMessage {
  header?: { name?: string }
  payload?: { index?: number; result?: string }
}

export class AliVoiceConversionAdapter extends VoiceConversionAdapter {
  /**
   * Stays the same for the whole recording, whereas `tell` gives each message an id of its own.
   */
  private readonly task_id = createHexRandomString()
  private readonly sentenceInfo = new Map<number, string>()

  /**
   * Joined by index, not by arrival: 3 "", 2 "二。", 1 "一，" give "一，二。". The base class reads this
   * too when a recording fails, to save what was heard.
   */
  protected override get heardText(): string {
    return [...this.sentenceInfo]
      .sort(([a], [b]) => a - b)
      .map(([, text]) => text)
      .join('')
  }
  /**
   * Needs the socket to exist. Without a payload the key vanishes from the JSON.
   */
  private tell(name: string, payload?: object): void {
    const header = { message_id: createHexRandomString(), task_id: this.task_id, namespace, name }
    this.webSoket!.send(JSON.stringify({ header: { ...header, appkey: this.wsData.appKey }, payload }))
  }
  protected onopen(): void {
    this.tell('StartTranscription', SOUND)
  }
  protected sendEnd(): void {
    this.tell('StopTranscription')
  }
  protected onmessage(data: string): void {
    const { header, payload } = readText<TranscriberMessage>(data, {})
    const index = Number(payload?.index ?? 0)
    switch (header?.name) {
      case 'TranscriptionStarted':
        return this.startVoiceRecord()
      case 'SentenceBegin':
        return void this.sentenceInfo.set(index, '')
      case 'TranscriptionResultChanged':
      // Each result replaces the sentence's earlier text; appending would repeat words.
      case 'SentenceEnd':
        return void this.sentenceInfo.set(index, payload?.result ?? '')
      case 'TranscriptionCompleted':
        // Must come before `complete`, which hands on `resultText` and not `heardText`.
        this.resultText = this.heardText
        return this.complete()
      case 'TaskFailed':
        return this.fail({ type: 'actionError' })
    }
  }
}
