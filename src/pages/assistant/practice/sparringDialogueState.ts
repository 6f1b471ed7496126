import { getAnalyzeBatch } from './sparring.api'
import { GENERATION_STATUS, type DialogueQuestion, type GenerationStatus } from './sparring.types'

const { NOT_EXIST, GENNING } = GENERATION_STATUS

interface Playing {
  pause: () => void
}
/** The digital person. */
export interface VideoPlayerHands extends Playing {
  play: (part: { question: DialogueQuestion; onPlay: () => void; onEnd: () => void }) => Promise<void>
}
/** Waits for what is said about an answer. */
export interface AnalysisWatcher {
  status: GenerationStatus
  answer: { answerId: string }
  analysis: string
  suggestion: string
}

/** One message speaks at a time. */
let playing: Playing | undefined
export const setPlayInstance = (message: Playing): void => void (playing = message)
export function stopPlayInstance(): void {
  const last = playing
  playing = undefined
  last?.pause()
}

let player: VideoPlayerHands | undefined
export const setVideoPlayer = (own: VideoPlayerHands | undefined): void => void (player = own)
export const getVideoPlayer = (): VideoPlayerHands | undefined => player

const PASSES = 7
const PAUSE = 10_000
let watchers: AnalysisWatcher[] = []
let passes = 0
/** The chain of passes under way; what another one still brings counts no more. */
let chain: object | undefined
let timer: ReturnType<typeof setTimeout> | undefined

export function setAnalyze(watcher: AnalysisWatcher): void {
  watchers.push(watcher)
  passes = PASSES
}

/** Asks for all answers that are being judged, every ten seconds, seven times at most. */
export function getAllAnalyze(): void {
  passes = PASSES
  if (chain) return
  for (const watcher of watchers) if (watcher.status === NOT_EXIST) watcher.status = GENNING
  chain = {}
  void pass(chain)
}

async function pass(own: object): Promise<void> {
  const waiting = watchers.filter(({ status }) => status === GENNING)
  if (!waiting.length || passes <= 0) {
    for (const watcher of waiting) watcher.status = NOT_EXIST
    chain = undefined
    return
  }
  try {
    const items = await getAnalyzeBatch(waiting.map(({ answer }) => answer.answerId).join())
    if (own === chain) takeIn(items)
  } catch (failure) {
    // It was one of the seven.
    console.warn('analysis', failure)
  }
  if (own !== chain) return
  timer = setTimeout(() => {
    passes--
    void pass(own)
  }, PAUSE)
}

function takeIn(items: Awaited<ReturnType<typeof getAnalyzeBatch>>): void {
  for (const watcher of watchers) {
    const item = items.find(({ id }) => String(id) === watcher.answer.answerId)
    if (!item) continue
    watcher.status = Number(item.code) as GenerationStatus
    watcher.analysis = item.analysis ?? ''
    watcher.suggestion = item.suggestion ?? ''
  }
}

/** The page is left. */
export function clearAnalyze(): void {
  clearTimeout(timer)
  watchers = []
  passes = 0
  chain = undefined
}
