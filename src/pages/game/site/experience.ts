/*
 * Holds what members have earned as one flat list of awards and works everything else out from it.
 * Nothing stores a total: a member's sum is added up anew on each call, and the ranking is built
 * from those sums, so a new award shows at once in both.
 */
import { isNewcomer } from '~/local/site/histories'
import { type Company, makeId, type SiteCall } from '~/local/site/types'

/** What members have won in games; each key counts once. */
export const makeExperienceBook = ({ members }: Company) => ({
  won: members
    .filter((member) => !isNewcomer(member))
    .map(({ id }, n) => ({
      memberId: id,
      key: 'before',
      gameId: makeId('game', n % 3),
      experience: 640 - n * 55,
    })),
})
type Call = Pick<SiteCall, 'state' | 'company'>
const bookOf = ({ state }: Pick<Call, 'state'>) => state('game experience', makeExperienceBook)

export function bookExperience(
  call: Pick<Call, 'state'>,
  memberId: string,
  key: string,
  gameId: string,
  experience: number,
): void {
  const { won } = bookOf(call)
  // Member and key together decide. A repeat is dropped even if its amount or game differs, so the
  // first award stands; an amount of 0 is stored too and uses up its key.
  if (!won.some((one) => one.memberId === memberId && one.key === key)) won.push({ memberId, key, gameId, experience })
}
export const experienceOf = (call: Pick<Call, 'state'>, memberId: string, gameId?: string): number =>
  bookOf(call)
    .won.filter((one) => one.memberId === memberId && (!gameId || one.gameId === gameId))
    .reduce((sum, { experience }) => sum + experience, 0)

/** The best first; of one department when it is given, of one game when that is. */
export const ranking = (call: Call, { organizationId, gameId }: { organizationId?: string; gameId?: string } = {}) =>
  call.company.members
    .filter(({ organization }) => !organizationId || organization.id === organizationId)
    .map((member) => ({ member, experience: experienceOf(call, member.id, gameId) }))
    .filter(({ experience }) => experience > 0)
    .sort((a, b) => b.experience - a.experience)
