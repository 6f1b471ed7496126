/*
 * Answers the identity request from the roles of the member asking: four flags, the names that go
 * with them, and the card.
 */
import { say, type SiteAnswers } from '~/local/site/types'
import { cardOf } from '~/local/site/user'

export default {
  'GET api/v1/human/member/identity': ({ member }) => {
    const [classTeacher, supervisor, lecturer, expert] = (['teacher', 'director', 'lecturer', 'expert'] as const).map(
      (role) => member.roles.includes(role),
    )
    // A role not held leaves false here, which the filter below drops.
    const names = [
      classTeacher && say('班主任', 'Class teacher'),
      supervisor && say('主管', 'Supervisor'),
      lecturer && say('讲师', 'Lecturer'),
      expert && say('专家', 'Expert'),
    ]
    return {
      identity: { classTeacher, supervisor, lecturer, expert },
      names: names.filter(Boolean),
      member: cardOf(member),
    }
  },
} satisfies SiteAnswers
