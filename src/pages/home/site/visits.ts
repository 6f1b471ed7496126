import type { Company } from '~/local/site/types'

/** As the course pages of the sample company have them, by their order in the catalogue; subjects follow the courses. */
export const visitsOf = (n: number): number => 128 + n * 37
export const visitsTo = ({ courses, subjects }: Company, id: string): number =>
  visitsOf([...Object.values(courses), ...Object.values(subjects)].findIndex((thing) => thing.id === id))
