import {getInitialLink} from '@/platform/links'

/** The page lies at "/app": what follows opens as a link to it would. */
const path = location.pathname.match(/^\/app(\/.+)/)?.[1]

export const getStartLink = async () =>
  (await getInitialLink()) ?? (path && `mirvak:/${path}${location.search}`)
