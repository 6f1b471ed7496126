/** Texts of the study list by what they say, one table for each side of the system. An empty key: no text on that side. */
export const stuLangKeys = {
  onlySeeVip: 'mrl.118427', onlySeePay: 'mrl.201786', credit: 'mrl.106766', creditHour: 'mrl.106767', howManyKnots: 'mrl.204765', pay: 'mrl.118428', free: 'mrl.106721', exclusiveToMember: 'mrl.118429',
  notStart: 'mrl.106763', studying: 'mrl.118109', finished: 'mrl.118645', course: 'mrl.106706', subject: 'mrl.106708', sort: 'mrl.118087', startAndEnd: 'mrl.213517289859977216', freeToMember: 'mrl.105593',
} as const

export const manaLangKeys = {
  onlySeeVip: 'mrl.204695', onlySeePay: 'mrl.204692', credit: 'mrl.113421', creditHour: 'mrl.113523', howManyKnots: 'mrl.204703', pay: 'mrl.1071995', free: 'mrl.204705', exclusiveToMember: 'mrl.118429',
  notStart: 'mrl.113417', studying: 'mrl.114257', finished: 'mrl.113464', course: 'mrl.113561', subject: 'mrl.113625', sort: 'mrl.113405', startAndEnd: 'mrl.204708', freeToMember: 'mrl.204707',
  content: 'mrl.113496', attention: 'mrl.199989', more: 'mrl.113485', noContent: 'mrl.113470', class: 'mrl.105076', tabNameCannotBeEmpty: 'mrl.204713',
} as const

export const appLangKeys = {
  onlySeeVip: 'mrl.118427', onlySeePay: 'mrl.201786', credit: 'mrl.113421', creditHour: 'mrl.113523', howManyKnots: '', pay: 'mrl.101849', free: 'mrl.118973', exclusiveToMember: 'mrl.103264',
  notStart: 'mrl.113417', studying: 'mrl.114257', finished: 'mrl.113464', course: 'mrl.113561', subject: 'mrl.113625', sort: 'mrl.113405', startAndEnd: 'mrl.202545', freeToMember: '',
} as const
