/**
 * Draws three small pictures as data addresses and offers them as gifts, named in one of two
 * languages. Ids and pictures are the same in both, so the room can look up by its id a gift that
 * the browser's script chose from its own list.
 */
const draw = (shape: string) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48">${shape}</svg>`)}`
/**
 * Five petals, each turned a further 72 degrees about the centre.
 */
const petals = [0, 72, 144, 216, 288]
  .map((angle) => `<ellipse cx="24" cy="13" rx="7" ry="9" fill="#e5637c" transform="rotate(${angle} 24 24)"/>`)
  .join('')
const [flower, coffee, star] = [
  draw(`${petals}<circle cx="24" cy="24" r="5" fill="#f5c542"/>`),
  draw(
    '<path d="M8 16h26v14a10 10 0 0 1-10 10h-6A10 10 0 0 1 8 30z" fill="#8a5a3b"/><path d="M34 20h3a5 5 0 0 1 0 11h-3" fill="none" stroke="#8a5a3b" stroke-width="3"/><path d="M16 12V6m8 6V6" stroke="#b9a79a" stroke-width="3"/>',
  ),
  draw('<path d="M24 4l6 13 14 2-10 10 2 14-12-7-12 7 2-14L4 19l14-2z" fill="#f5a623"/>'),
]
/** The gifts that the second service offers in every room. */
export const giftsIn = (isEnglish: boolean) => [
  { id: '1', name: isEnglish ? 'a flower' : '鲜花', image_url: flower, source_status: 0 },
  { id: '2', name: isEnglish ? 'a coffee' : '咖啡', image_url: coffee, source_status: 0 },
  { id: '3', name: isEnglish ? 'a star' : '星星', image_url: star, source_status: 1 },
]
