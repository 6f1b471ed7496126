/*
 * Works out which medals members have, what they wear and how they rank. What was earned isn't
 * stored: `levelsOf` derives it from a member's place in the company's list, and `wall` makes the
 * full view that the other functions filter, sort or add up. State keeps just the record that a
 * member wears and the records already shown. Record ids link both to the wall, as they are built
 * from the same place, medal and level.
 */
import type { Company, Member } from '../company'
import { isNewcomer } from '../histories'
import { atHour, type GuestCall, makeId, page, refuse, say, type SiteAnswers } from '../types'

/**
 * What levels 1, 2 and 3 ask for; the wall has one entry per medal for each number.
 */
const needed = [3, 10, 30]

/** Which levels (0 to 3) of each medal a member has, and what is worn: the record's id. */
const medalState = ({ state }: Pick<GuestCall, 'state'>) =>
  state('medals', ({ members }) => ({
    worn: new Map(members.slice(0, 6).map((member, n): [string, string] => [member.id, recordId(n, n % 4, 1)])),
    shown: new Set<string>(),
  }))
/** The last medal is the hardest: some haven't got it at all. */
const HARDEST = 3
/**
 * The member at place 5 has max(1, 7 % 4) = 3 levels of medal 1, but 5 % 4 = 1 level of medal 3.
 * Outside the hardest medal everyone but a newcomer has at least one.
 */
const levelsOf = ({ members }: Company, place: number, medal: number) =>
  isNewcomer(members[place]) ? 0 : medal === HARDEST ? place % 4 : Math.max(1, (place + medal * 2) % 4)
/**
 * Place 12, medal 3 and level 2 give 1232. Numbers stay distinct while medal and level are below
 * 10, and ids stay the same while members keep their places.
 */
const recordId = (place: number, medal: number, level: number) =>
  makeId('medalRecord', place * 100 + medal * 10 + level)

/** What each medal counts. */
const UNITS = [
  ['天', 'days'],
  ['天', 'days'],
  ['次', 'times'],
  ['次', 'times'],
] as const

/** Every level of every medal, as one member sees it. */
function wall(call: Pick<GuestCall, 'company' | 'state'>, member: Member) {
  // `indexOf` compares objects, so the member must come from the company's own list and not be a
  // copy.
  const place = call.company.members.indexOf(member)
  const { worn } = medalState(call)
  return Object.values(call.company.medals).map((medal, n) =>
    needed.map((levelQuantity, step) => {
      const level = step + 1
      const obtained = level <= levelsOf(call.company, place, n)
      const record = recordId(place, n, level)
      // Places of all who reached this level, in list order. The ranking position is the index
      // plus one, which makes 0 for a member who isn't among them.
      const holders = call.company.members.flatMap((_, at) => (levelsOf(call.company, at, n) >= level ? [at] : []))
      // Higher levels were reached later: for the first medal the offsets are -162, -112 and -62.
      // A level that isn't reached shows half its count, such as 5 of 10. Growth is 10, 20 and 30
      // for the levels, hence 10, 30 and 60 in total.
      return {
        id: medal.id,
        medalId: medal.id,
        memberId: member.id,
        name: medal.name,
        medalName: medal.name,
        desc: medal.description,
        level,
        condition: n + 1,
        imagePath: String(level),
        status: obtained ? 1 : 0,
        wearFlag: worn.get(member.id) === record ? 1 : 0,
        memberMedalRecordId: obtained ? record : null,
        obtainTime: obtained ? atHour(-12 - (needed.length - step) * 50 - n * 9, 9) : null,
        levelQuantity,
        upperLimitUnit: say(UNITS[n]![0], UNITS[n]![1]),
        totalTriggerCount: obtained ? levelQuantity : Math.floor(levelQuantity / 2),
        levelGrowth: level * 10,
        totalLevelGrowth: level * (level + 1) * 5,
        medalCount: levelsOf(call.company, place, n),
        maxRankingPosition: holders.length,
        rankingPosition: holders.indexOf(place) + 1,
      }
    }),
  )
}
const obtained = (call: Pick<GuestCall, 'company' | 'state'>, member: Member) =>
  wall(call, member)
    .flat()
    .filter(({ status }) => status === 1)
/**
 * Sorting in place leaves nothing else disturbed, since `filter` made a new array. Its entries all
 * have a time, because they are the obtained ones.
 */
const newestFirst = (call: Pick<GuestCall, 'company' | 'state'>, member: Member) =>
  obtained(call, member).sort((a, b) => b.obtainTime! - a.obtainTime!)
/** Comments bring along what their author wears. */
export const wornBy = (call: Pick<GuestCall, 'company' | 'state'>, member: Member) =>
  obtained(call, member).find(({ wearFlag }) => wearFlag === 1)
/**
 * All reached levels count: two levels of one medal add 10 + 20.
 */
const growth = (call: Pick<GuestCall, 'company' | 'state'>, member: Member) =>
  obtained(call, member).reduce((sum, { levelGrowth }) => sum + levelGrowth, 0)
/**
 * This builds walls for every member, and a wall goes through all members for each level, so the
 * work grows with the square of their number.
 */
const ranking = (call: { company: Company } & Pick<GuestCall, 'state'>) =>
  call.company.members
    .map((member) => ({
      memberId: member.id,
      memberFullName: member.fullName,
      memberName: member.name,
      totalCount: obtained(call, member).length,
      totalGrowth: growth(call, member),
    }))
    .sort((a, b) => b.totalGrowth - a.totalGrowth)

const root = 'api/v1/operation-center'
export default {
  [`GET ${root}/medal-manage/find-medal-wall`]: (call) => wall(call, call.member),
  [`GET ${root}/medal-record/find-obtained-medals`]: (call) => {
    // One member has a new medal that waits to be shown.
    const [first] = obtained(call, call.member)
    // Once `update-pop` has noted this record the list stays empty. The answer's `id` is the
    // record's and no longer the medal's, so it is the one to send back there.
    return call.member.name !== 'xuqing' || medalState(call).shown.has(first.memberMedalRecordId!)
      ? []
      : [{ ...first, id: first.memberMedalRecordId, maxRankingPosition: first.rankingPosition }]
  },
  [`GET ${root}/medal-record/find-worn`]: (call) => {
    // Without `ids` the question is about the caller's own medal.
    const ids = call.query.ids ? call.query.ids.split(',') : [call.member.id]
    return call.company.members.filter(({ id }) => ids.includes(id)).flatMap((member) => wornBy(call, member) ?? [])
  },
  [`GET ${root}/medal-record/find-person-medal-paging`]: (call) => page(newestFirst(call, call.member), call.query),
  [`GET ${root}/medal-record/find-person-growth-paging`]: (call) => page(newestFirst(call, call.member), call.query),
  [`GET ${root}/medal-record/find-members-medal-paging`]: (call) =>
    page(
      call.company.members.flatMap((member) =>
        obtained(call, member)
          .filter(({ id, level }) => id === call.query.medalId && String(level) === call.query.medalLevel)
          .map(({ obtainTime }) => ({ memberFullName: member.fullName, memberName: member.name, obtainTime })),
      ),
      call.query,
    ),
  [`PUT ${root}/medal-record/update-wear`]: (call) => {
    const { newId } = call.body
    // An empty `newId` passes and takes the medal off, since no record equals it. A member has one
    // entry in the map, so a new medal replaces the old.
    if (newId && !obtained(call, call.member).some(({ memberMedalRecordId }) => memberMedalRecordId === newId))
      refuse(700408, '没有获得这枚勋章')
    medalState(call).worn.set(call.member.id, newId)
  },
  [`PUT ${root}/medal-record/update-pop/:ids`]: (call) =>
    call.params.ids.split(',').forEach((id) => medalState(call).shown.add(id)),
  // `medalTotalCount` counts levels, not medals: four medals make 12.
  [`GET ${root}/medal-summary/find-summary-info`]: (call) => ({
    totalCount: obtained(call, call.member).length,
    medalTotalCount: wall(call, call.member).flat().length,
    totalGrowth: growth(call, call.member),
    rankingPosition: ranking(call).findIndex(({ memberId }) => memberId === call.member.id) + 1,
  }),
  [`GET ${root}/medal-summary/find-growth-ranking`]: (call) => page(ranking(call), call.query).items,
} satisfies SiteAnswers
