/** Where on the paper faces are checked: question indexes spread evenly. The first is the check at the entrance. */
export const getSubjectIndexs = (questionNum: number, faceLimitTimes: number): number[] => [
  ...new Set(
    Array.from({ length: questionNum > 0 ? faceLimitTimes : 0 }, (_, n) =>
      Math.ceil((questionNum / faceLimitTimes) * n),
    ),
  ),
]
