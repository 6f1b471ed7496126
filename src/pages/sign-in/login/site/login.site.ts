/** The face is offered where a phone's camera can take it. */
export const rules = {
  ACCOUNT_SCHEME_CONFIGURE: {
    loginConfiguration: [
      { field: 'account', order: 1, isOpen: 1 },
      { field: 'dynamicCode', order: 2, isOpen: 1 },
      { field: 'faceLogin', order: 3, isOpen: 1 },
    ],
  },
}
export default {}
