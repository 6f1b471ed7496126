import { currentLanguage, t } from '@/common/i18n/i18n'
import type { AiChatQuestionInfo, ExamQuestion } from '../../shared/chat.types'
import { questionInfoOf, questionTypeName } from '../chatRequest'

const CHIP = 'ai-question'
const chipIn = (box: HTMLElement) => box.querySelector<HTMLElement>(`.${CHIP}`)

/** Puts an exam question into the box as one piece that can't be edited; a tap on it chooses another. */
export function setChip(
  box: HTMLElement,
  question: ExamQuestion,
  index: number,
  pickAgain: () => void,
): AiChatQuestionInfo {
  const gap = currentLanguage().startsWith('zh') ? '' : ' '
  const name = `${questionTypeName(question.type)}${gap}${t('mrl.240359550191013888')}${index + 1}${t('mrl.371521849420550144')}`
  const known = chipIn(box)
  if (known) known.textContent = name
  else {
    // The sign that opened the list.
    const last = box.lastChild
    if (last?.nodeType === Node.TEXT_NODE) last.textContent = last.textContent!.replace(/#\s*$/, '')
    const chip = document.createElement('b')
    chip.className = CHIP
    chip.contentEditable = 'false'
    chip.textContent = name
    chip.addEventListener('click', pickAgain)
    box.append(chip, '\u00a0')
  }
  return questionInfoOf(question, index)
}

/** Only the question itself is asked; the member sees the box as it was. Nothing once they have deleted it. */
export function readChip(box: HTMLElement): { value: string; contentHtml: string } | undefined {
  const chip = chipIn(box)
  return chip ? { value: chip.textContent ?? '', contentHtml: box.innerHTML } : undefined
}
