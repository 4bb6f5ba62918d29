import {getInitialLink} from '@/platform/links'
import {linkTo} from './address'

/** The page lies at "/app" or, from the development server, at "/": what follows opens as a link would. */
const path = location.pathname.replace(/^\/app(?=\/|$)/, '')

export const getStartLink = async () =>
  (await getInitialLink()) ?? (path.length > 1 ? linkTo(path + location.search) : undefined)
