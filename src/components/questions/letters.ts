/** The option at a place, from 0, as people name it. */
export const letterOf = (place: number): string => String.fromCharCode(65 + place)
