/** What the slides are painted with, as the values of style variables. */
export interface BillPaint {
  '--bill-text': string
  '--bill-panel': string
  /** Figures and buttons, and what is written on those. */
  '--bill-accent': string
  '--bill-on-accent': string
  '--bill-ground': string
}

/** Each set's text and accent are readable on its ground and its panel. */
const fresh = (text: string, ground: string, panel: string): BillPaint => ({
  '--bill-text': text,
  '--bill-panel': panel,
  '--bill-accent': text,
  '--bill-on-accent': '#fff',
  '--bill-ground': `radial-gradient(circle at 100% 0, rgba(255, 255, 255, 0.85), transparent 45%), radial-gradient(circle at 0 100%, rgba(255, 255, 255, 0.7), transparent 40%), ${ground}`,
})
const star = (size: string, x: number, y: number, colour = '#fff') =>
  `radial-gradient(${size} ${size} at ${x}% ${y}%, ${colour}, transparent)`
const grid = (angle: number) =>
  `linear-gradient(${angle}deg, rgba(111, 227, 255, 0.08) 1px, transparent 1px) 0 0 / 32px 32px`

/** Of the fresh skin. The first is the default, the custom style chooses from the second on, the fifth is that of the starry sky. */
export const colorThemes: BillPaint[] = [
  fresh('#0f5f4b', '#dff5ea', '#fff'),
  fresh('#1d4f91', '#e3eefc', '#fff'),
  fresh('#8a3d10', '#fdeedd', '#fffaf4'),
  fresh('#3b4252', '#f5f6f8', '#fff'),
  {
    '--bill-text': '#e9ecff',
    '--bill-panel': '#232c5c',
    '--bill-accent': '#ffd97a',
    '--bill-on-accent': '#131a3c',
    '--bill-ground': [
      star('1.5px', 18, 22),
      star('1px', 72, 12),
      star('2px', 85, 38, '#ffe9b0'),
      star('1px', 35, 64),
      star('1.5px', 60, 82),
      'linear-gradient(#0b1030, #2b2f6b)',
    ].join(),
  },
]
export const STAR_THEME = 4

export const technology: BillPaint = {
  '--bill-text': '#e6f4ff',
  '--bill-panel': 'rgba(20, 60, 120, 0.72)',
  '--bill-accent': '#6fe3ff',
  '--bill-on-accent': '#071a3d',
  '--bill-ground': `${grid(0)}, ${grid(90)}, radial-gradient(circle at 75% 15%, #17539b, #071a3d 70%)`,
}
export const book: BillPaint & Record<'--book-paper' | '--book-cover' | '--book-gold', string> = {
  '--bill-text': '#4a3220',
  '--bill-panel': 'transparent',
  '--bill-accent': '#a4371f',
  '--bill-on-accent': '#fff',
  '--bill-ground': '#5b3a24',
  '--book-paper':
    'linear-gradient(90deg, rgba(90, 50, 20, 0.28), transparent 28px), repeating-linear-gradient(#fbf3e2 0 31px, #eee0c6 31px 32px)',
  '--book-cover': 'linear-gradient(90deg, rgba(0, 0, 0, 0.35), transparent 24px), #7a2a1c',
  '--book-gold': '#e2b96a',
}
