/** "{a,b,c}": one of these. */
export class SetMatcher {
  static is = (text: string): boolean => text.startsWith('{') && text.endsWith('}')
  private readonly members: Set<string>

  constructor(text = '{}') {
    this.members = new Set(text.slice(1, -1).split(','))
  }
  has = (value: unknown): boolean => this.members.has(String(value))
}

/** "[min,max]": a number between the two, or a text whose first character has its code there. */
export class RangeMatcher {
  static is = (text: string): boolean => text.startsWith('[') && text.endsWith(']')
  private readonly min: number
  private readonly max: number

  constructor(text = '[0,Infinity]') {
    const [min = 0, max = Infinity] = text.slice(1, -1).split(',').map(Number)
    this.min = min
    this.max = max
  }
  has(value: string | number): boolean {
    const place = typeof value === 'number' ? value : (value.codePointAt(0) ?? 0)
    return this.min <= place && place <= this.max
  }
}
