import type { GuestCall, Thing } from '~/local/site/types'

/** What the pools of the sample company share: the topics of a thing, by its place in the list. */
export const hasTopic = ({ company, query }: GuestCall, at: number): boolean => {
  const topics = Object.values(company.topics).map(({ id }) => id)
  return (
    !query.topicId ||
    String(query.topicId)
      .split(',')
      .some((id) => topics.indexOf(id) === at % topics.length)
  )
}
export const all = (things: Record<string, Thing>): Thing[] => Object.values(things)
export const DAY = 86_400_000
export { atHour as dayAt } from '~/local/site/types'
