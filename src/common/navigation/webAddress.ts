/** A web or FTP address with a host of at least two labels; the scheme must come first. */
export const isWebAddress = (address: string): boolean => /^(https?|ftp):\/\/[\w-]+(\.[\w-]+)+/i.test(address)
