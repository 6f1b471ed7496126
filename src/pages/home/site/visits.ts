/** As the course pages of the sample company have them, by their order in the catalogue. */
export const visitsOf = (n: number): number => 128 + n * 37
