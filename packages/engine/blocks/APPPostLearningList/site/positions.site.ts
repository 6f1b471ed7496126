/*
 * Answers the requests for positions on the local site, all from the catalogue's one list. The
 * guests' paths share their functions with the members' paths, so both see the same data.
 */
import catalogue from '@/pages/catalogue/site/catalogue.site'
import { selectPosition } from '@/pages/profile/site/person.site'
import { open, page, type GuestCall, type SiteAnswers } from '~/local/site/types'

const points = catalogue['GET api/v1/human/position/channel/find-tree']
/**
 * Entries of another type stay in the tree but are no positions to choose.
 */
const positions = () => points().filter(({ type }) => type === 2)
/**
 * One level only: direct children of the parent asked for, not what lies deeper.
 */
const below = ({ query }: GuestCall) => points().filter(({ parentId }) => parentId === (query.parentId ?? ''))

export default {
  'GET api/v1/human/position/channel/find-tree-guest': open(points),
  'GET api/v1/human/position/channel/page': ({ query }) => page(points(), query),
  'GET api/v1/human/position/channel/find-all-position': positions,
  'GET api/v1/human/position/channel/find-all-position-guest': open(positions),
  'GET api/v1/human/position/channel/find-much-depth': below,
  'GET api/v1/human/position/channel/find-much-depth-guest': open(below),
  // The member's own page asks for one page of the positions that they may take.
  'GET api/v1/human/position/select-position': open((call) =>
    call.query.orgId ? selectPosition(call) : points().filter(({ type }) => type === 2),
  ),
} satisfies SiteAnswers
