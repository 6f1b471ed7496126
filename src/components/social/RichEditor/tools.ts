import { t } from '@/common/i18n/i18n'
import type { ToolbarGroup } from './richText.types'

export interface Choice {
  value: unknown
  label: string
  /** Shows the choice as it will look. */
  look?: Record<string, string>
}
export interface Tool {
  name: string
  label: string
  /** What a tap sets; a tool with choices sets one of them. */
  value?: unknown
  choices?: Choice[]
  /** A letter or an icon. */
  sign?: string
  icon?: string
}

const SIGNS: Record<string, string> = {
  bold: 'B',
  italic: 'I',
  underline: 'U',
  strike: 'S',
  blockquote: '”',
  'code-block': '</>',
  header: 'H',
  ordered: '1.',
  sub: 'x₂',
  super: 'x²',
  less: '⇤',
  more: '⇥',
  direction: '¶',
  size: 'A±',
  font: 'Aa',
  color: 'A',
  background: 'A',
  'line-height': '↕',
  align: '≡',
  clean: 'T×',
}
const ICONS: Record<string, string> = {
  bullet: 'list',
  link: 'link',
  image: 'picture',
  video: 'video',
  audio: 'audio',
  emoji: 'smile',
  bookmark: 'bookmark',
  fullscreen: 'fullscreen',
}

/** Inks that are readable on white, and marks that black is readable on: part of the text, whatever the skin. */
const INKS = [
  '#1c2333', // own: ink
  '#535e72', // own: ink
  '#ca2d38', // own: ink
  '#a85a00', // own: ink
  '#13795b', // own: ink
  '#2a70c9', // own: ink
  '#7a45b8', // own: ink
]
const MARKS = [
  '#fff3e0', // own: mark
  '#fdeeee', // own: mark
  '#e7f6f0', // own: mark
  '#e8f0fb', // own: mark
  '#f3ebfb', // own: mark
]
/** By family, with the name in the list. */
const FONTS: Record<string, string> = {
  SongTi: '方正书宋简体',
  FangSong: '字体圈欣意吉祥宋',
  BiaoTi: '庞门正道标题体',
  HeiTi: '站酷酷黑体',
  KaiTi: '方正楷体简体',
  ChunFengKai: '演示春风楷',
  SimSun: '宋体',
  NSimSun: '新宋体',
  FangSong_GB2312: '仿宋_GB2312',
  KaiTi_GB2312: '楷体_GB2312',
  SimHei: '黑体',
  'Microsoft YaHei': '微软雅黑',
  Arial: 'Arial',
  'Arial Black': 'Arial Black',
  'Times New Roman': 'Times New Roman',
  'Courier New': 'Courier New',
  Tahoma: 'Tahoma',
  Verdana: 'Verdana',
}
const FULL: Record<string, readonly unknown[]> = {
  color: [false, ...INKS],
  background: [false, ...MARKS],
  align: [false, 'center', 'right', 'justify'],
  font: [false, ...Object.keys(FONTS)],
  size: ['9px', '10px', '12px', '14px', false, '18px', '20px', '24px', '26px', '28px', '32px'],
  'line-height': ['1', false, '1.5', '2', '2.5', '3'],
  header: [1, 2, 3, 4, 5, 6, false],
}

function choiceOf(name: string, value: unknown): Choice {
  const text = String(value)
  if (name === 'align') return { value, label: t(`mrl.editor.${value ? text : 'left'}`) }
  if (value === false || value === undefined) return { value: false, label: t('mrl.editor.usual') }
  if (name === 'color') return { value, label: 'A', look: { color: text } }
  if (name === 'background') return { value, label: 'A', look: { background: text } }
  if (name === 'font') return { value, label: FONTS[text] ?? text, look: { fontFamily: text } }
  return { value, label: name === 'header' ? `H${text}` : text }
}

const toolOf = (name: string, word = name, more: Partial<Tool> = {}): Tool => ({
  name,
  label: t(`mrl.editor.${word}`),
  sign: SIGNS[word],
  icon: ICONS[word] && `icon-com-${ICONS[word]}`,
  ...more,
})

/** The buttons of a toolbar, as editors name them in groups. */
export const toolsOf = (groups: readonly ToolbarGroup[]): Tool[] =>
  groups.flat().flatMap((item) => {
    if (typeof item === 'string') return toolOf(item, item, { value: true })
    return Object.entries(item).map(([name, value]) => {
      if (Array.isArray(value))
        return toolOf(name, name, {
          choices: (value.length ? value : (FULL[name] ?? [])).map((own) => choiceOf(name, own)),
        })
      if (name === 'header')
        return toolOf(name, name, {
          value,
          sign: `H${String(value)}`,
          label: `${t('mrl.editor.header')} ${String(value)}`,
        })
      if (name === 'indent') return toolOf(name, value === '-1' ? 'less' : 'more', { value })
      return toolOf(name, name === 'list' || name === 'script' ? String(value) : name, { value })
    })
  })
