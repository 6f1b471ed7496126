/*
 * Builds and keeps the sample communities with their members, requests to join, notices and tasks,
 * and holds the rules on who may change them. Calls get the book from shared state through
 * `communitiesOf` and work on its live objects, so a change shows in the next call. Rights all go
 * through `roleOf` and `withRole`, which compare role numbers. What is missing or not allowed ends
 * in `refuse`, which never returns, so callers needn't check what they get back.
 */
import { picturePath } from '~/local/site/pictures'
import { fromNow, bilingual, type Company, type GuestCall, makeId, refuse, say } from '~/local/site/types'
import type { JoinStatus, MemberType } from '../shared/knowledge.types'
import * as texts from './texts'

const HOUR = 3_600_000
/**
 * The order matters: roles are compared as numbers, so a higher one must have all the rights of
 * those below.
 */
const [MEMBER, ADMINISTRATOR, OWNER] = [0, 1, 2] as const

/** A member's place in a community; `id` is the row's own. */
export interface Membership {
  id: string
  memberId: string
  memberType: MemberType
  joinTime: number
}
export interface Notice {
  id: string
  title: string
  noticeType: 0 | 1
  noticeContent: string
  publishTime: number
  topStatus: 0 | 1
  memberId: string
  requestId?: string
}
export interface Task {
  id: string
  title: string
  assignmentContent: string
  /** None: as many as they like. */
  worksMaxNum: number | null
  /** 0 a draft, 1 published. */
  status: 0 | 1
  createTime: number
  enrolled: { memberId: string; time: number }[]
  /** Articles handed in. */
  works: { articleId: string; memberId: string; time: number }[]
  requestId?: string
}
export interface Community {
  id: string
  name: string
  desc: string
  coverPath: string
  topicIds: string[]
  /** Its owner lets members in. */
  isClosed: boolean
  read: number
  members: Membership[]
  /** Requests to join. */
  applications: Membership[]
  notices: Notice[]
  tasks: Task[]
  /** Articles that lead its list. */
  pinned: Set<string>
  createTime: number
  /**
   * Lets `create` know a repeated request again.
   */
  requestId?: string
}

const covers = `
  helmet target stopwatch circuit cup truck magnifier bulb sheet board firstaid sapling
`
  .trim()
  .split(' ')

/** The communities of the company with all that their members do there, and who may do it. Read it with `communitiesOf(call)`. */
export function makeCommunityBook(company: Company) {
  const start = fromNow(0)
  // One counter serves memberships, new communities and `newId`, so no number is given out twice.
  let count = 0
  const membership = (memberId: string, memberType: MemberType, days: number): Membership => ({
    id: makeId('community member', count++),
    memberId,
    memberType,
    joinTime: start - days * 24 * HOUR,
  })
  const { members, topics } = company
  /** The expert leads the first three, the training manager the others; the technician of the first workshop is in the first. */
  const leaders = [members[3]!, members[2]!]
  const communities = texts.communities.map(({ name, desc, topic }, n): Community => {
    const leader = leaders[n < 3 ? 0 : 1]!
    // Spreads the members over the communities by index. The first community (n = 0) takes 0, 6, 9
    // and so on, without 3, its leader; the second takes 2, 5, 8; the third 1, 4, 7. Index 0 is in
    // the first alone.
    const others = members.filter((one, k) => one !== leader && (k ? (k + n) % 3 === 0 : n === 0))
    // Every third community, from the second on, is closed and has one request waiting, from the
    // member at index 7, whom the rule above never puts there. The last membership has an id made
    // up here, so looking it up among the company's members finds nobody. Times count back from
    // `start`: the first notice is 3 hours old, the next 53; the first task 9, the next 79.
    return bilingual(
      {
        id: makeId('circle', n),
        coverPath: picturePath(covers[n % covers.length]!),
        topicIds: [topics[topic].id],
        isClosed: n % 3 === 1,
        read: 12_480 - n * 930,
        members: [
          membership(leader.id, OWNER, 200),
          ...others.map((one, k) => membership(one.id, k === 1 ? ADMINISTRATOR : MEMBER, 90 - k)),
          membership(makeId('former member', n), MEMBER, 180),
        ],
        applications: n % 3 === 1 ? [membership(members[6 + (n % 3)]!.id, MEMBER, 1)] : [],
        notices: texts.notices.map(({ title, content }, k) =>
          bilingual(
            {
              id: makeId(`notice of ${n}`, k),
              noticeType: k ? (0 as const) : (1 as const),
              publishTime: start - (k * 50 + 3) * HOUR,
              topStatus: 0 as const,
              memberId: leader.id,
            },
            { title, noticeContent: content },
          ),
        ),
        tasks: texts.tasks.map(({ title, content }, k) =>
          bilingual(
            {
              id: makeId(`task of ${n}`, k),
              worksMaxNum: k ? null : 3,
              status: 1 as const,
              createTime: start - (k * 70 + 9) * HOUR,
              enrolled: others.slice(0, 2).map((one) => ({ memberId: one.id, time: start - HOUR })),
              works: [],
            },
            { title, assignmentContent: content },
          ),
        ),
        pinned: new Set<string>(),
        createTime: start - n * 30 * 24 * HOUR,
      },
      { name, desc },
    )
  })

  const communityOf = (id: string | undefined): Community =>
    communities.find((one) => one.id === id) ??
    refuse(700420, say('知识圈不存在或已解散', 'This community does not exist any more'))
  // Undefined means an outsider, while a plain member has 0. Compare with undefined, for a test of
  // truth would shut plain members out.
  const roleOf = ({ members: own }: Community, memberId: string): MemberType | undefined =>
    own.find((one) => one.memberId === memberId)?.memberType
  const no = (): never => refuse(403, say('您没有权限', 'You may not do this'), 403)

  /** The community, for whoever has at least this role in it. */
  function withRole(id: string | undefined, memberId: string, least: MemberType): Community {
    const community = communityOf(id)
    // An outsider counts as -1, below the 0 of a plain member, so `asMember` refuses them too.
    return (roleOf(community, memberId) ?? -1) >= least ? community : no()
  }

  function join(id: string, memberId: string): JoinStatus {
    const community = communityOf(id)
    // Only somebody with neither a place nor a request gets a row, so asking twice adds nothing. A
    // closed community takes the row as a request and answers 0, an open one as a member and
    // answers 2.
    if (roleOf(community, memberId) === undefined && !community.applications.some((one) => one.memberId === memberId))
      community[community.isClosed ? 'applications' : 'members'].push(membership(memberId, MEMBER, 0))
    return joinStatusOf(community, memberId)
  }
  function leave(id: string, memberId: string): JoinStatus {
    const community = communityOf(id)
    // The owner has to stay, or nobody would be left to make administrators.
    if (roleOf(community, memberId) === OWNER)
      refuse(700421, say('您是创建者，不能退出', "It is yours: you can't leave it"))
    // Puts a new list in place, so a `members` taken out earlier no longer follows the community.
    community.members = community.members.filter((one) => one.memberId !== memberId)
    return 1
  }
  const joinStatusOf = (community: Community, memberId?: string): JoinStatus => {
    // Belonging goes before asking. Without a member id no request can match, so a guest gets 1.
    if (memberId && roleOf(community, memberId) !== undefined) return 2
    return community.applications.some((one) => one.memberId === memberId) ? 0 : 1
  }

  return {
    communities,
    communityOf,
    roleOf,
    joinStatusOf,
    join,
    leave,
    /** Whoever belongs to it. */
    asMember: (id: string | undefined, memberId: string) => withRole(id, memberId, MEMBER),
    /** Whoever looks after it: notices, tasks, content, applications and figures. */
    asManager: (id: string | undefined, memberId: string) => withRole(id, memberId, ADMINISTRATOR),
    asOwner: (id: string | undefined, memberId: string) => withRole(id, memberId, OWNER),

    /** The owner makes administrators, and takes that back. */
    setAdministrator(id: string, memberId: string, rowId: string, isAdministrator: boolean): void {
      // `memberId` is whoever acts, `rowId` the membership to change. The owner's own row is
      // refused, so a community can't lose its owner here.
      const row = withRole(id, memberId, OWNER).members.find((one) => one.id === rowId)
      if (!row || row.memberType === OWNER) return no()
      row.memberType = isAdministrator ? ADMINISTRATOR : MEMBER
    },
    /** Nobody removes one who has the same rights. */
    removeMember(id: string, memberId: string, rowId: string): void {
      const community = withRole(id, memberId, ADMINISTRATOR)
      const row = community.members.find((one) => one.id === rowId)
      if (!row) return
      // An administrator may remove a plain member (0 against 1) but no other administrator (1
      // against 1), and the owner can't remove themselves (2 against 2).
      if (row.memberType >= roleOf(community, memberId)!) return no()
      community.members = community.members.filter((one) => one !== row)
    },
    answerApplication(id: string, memberId: string, rowId: string, isAdmitted: boolean): void {
      const community = withRole(id, memberId, ADMINISTRATOR)
      const row = community.applications.find((one) => one.id === rowId)
      if (!row) return
      // The request goes whatever the answer, so a second answer finds no row and admits nobody
      // twice. Whoever is let in keeps the row's id and role, with the time of joining set to now.
      community.applications = community.applications.filter((one) => one !== row)
      if (isAdmitted) community.members.push({ ...row, joinTime: Date.now() })
    },

    create(
      memberId: string,
      input: Pick<Community, 'name' | 'desc' | 'coverPath' | 'topicIds'>,
      requestId?: string,
    ): Community {
      // A known `requestId` writes the new input into the community it made before, which keeps
      // its id, members and pins. Without one, a new community is always made.
      const before = requestId && communities.find((one) => one.requestId === requestId)
      if (before) return Object.assign(before, input)
      // The owner's `joinTime` is set again because `membership` counts from `start`, the time the
      // book was made.
      const community: Community = {
        ...input,
        id: makeId('new community', count++),
        isClosed: false,
        read: 0,
        members: [{ ...membership(memberId, OWNER, 0), joinTime: Date.now() }],
        applications: [],
        notices: [],
        tasks: [],
        pinned: new Set(),
        createTime: Date.now(),
        requestId,
      }
      communities.unshift(community)
      return community
    },
    /** The community that a notice or a task belongs to. */
    ofNotice: (noticeId: string | undefined): Community =>
      communities.find(({ notices }) => notices.some(({ id }) => id === noticeId)) ??
      refuse(700422, say('公告不存在或已被删除', 'This notice does not exist any more')),
    ofTask: (taskId: string | undefined): Community =>
      communities.find(({ tasks }) => tasks.some(({ id }) => id === taskId)) ??
      refuse(700423, say('任务不存在或已被删除', 'This task does not exist any more')),
    newId: (kind: string) => makeId(kind, count++),
  }
}
export type CommunityBook = ReturnType<typeof makeCommunityBook>
/**
 * The type follows from what `makeCommunityBook` returns, so a method added there is known to all
 * callers.
 */
export const communitiesOf = ({ state }: Pick<GuestCall, 'state'>): CommunityBook =>
  state('knowledge communities', makeCommunityBook)
