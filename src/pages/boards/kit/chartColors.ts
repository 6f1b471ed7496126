/** By place. */
export const chartColors = {
  blue: {
    pie: ['#01FFFF', '#FFF95D', '#FD6F79', '#375EFF', '#19D19D'],
    // The first one is a blue that is still seen on the dark ground.
    loginLine: ['#7A6BFF', '#FD6F79', '#FFF95D', '#01FFFF'],
  },
}
/** For what comes after the last one, or has no colour: all are seen on the dark ground. */
export const FURTHER = ['#FFA24D', '#C99CFF', '#8FB4FF', '#B6E36A', '#FF9ED2']
export const CYAN = '#01FFFF'
export const YELLOW = '#FFF95D'
export const RED = '#FD6F79'
export const BLUE = '#375EFF'

/** From the top down: one colour that turns into another at the foot. */
export const fade = (from: string, { at = 0.7, to = 'rgba(0, 30, 186, 0)' } = {}) => ({
  type: 'linear',
  x: 0,
  y: 0,
  x2: 0,
  y2: 1,
  colorStops: [
    { offset: at, color: from },
    { offset: 1, color: to },
  ],
})
