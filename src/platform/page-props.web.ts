/**
 * Hands back the very object it gets, so the properties reach the page.
 */
export const pageProps = (props: object) => props
