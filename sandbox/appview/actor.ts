/*
 * Answers profile lookups, people search and follow suggestions from the accounts of one world.
 * Handlers build a viewer from the call, and profiles go out through its views, so blocks and
 * follows are judged for whoever asks. Search and suggestions drop accounts with a status or a
 * block first, then order the rest and page them by DID.
 */
import {plainText} from '@/lib/strings/plain'
import {account, type Family, guest} from '../http/xrpc'
import {pageBy} from '../world/paging'
import {type Viewer, viewerOf} from './viewer'

/** Accounts whose handle, name or description holds the text, best first. */
function search(viewer: Viewer, text: string) {
  const wanted = plainText(text).replace(/^@/, '')
  const people = viewer.world.accounts
    .all()
    .filter(({status, did}) => !status && !viewer.isBlockedEitherWay(did))
    .map(({did}) => viewer.person(did))
  // Lower is better and 3 means no match. For "ami", a handle starting so gives 0, a name
  // containing it 1, and a description or a later part of the handle 2.
  const rank = ({handle, displayName = '', description = ''}: (typeof people)[number]) => {
    if (handle.startsWith(wanted)) return 0
    if (plainText(displayName).includes(wanted)) return 1
    return plainText(`${handle} ${description}`).includes(wanted) ? 2 : 3
  }
  return people
    .map(person => ({person, rank: rank(person)}))
    .filter(found => found.rank < 3)
    .sort((a, b) => a.rank - b.rank)
    .map(found => found.person)
}

/** People whom the viewer does not follow yet, those with most followers first. */
export function suggestions(viewer: Viewer) {
  const {follows} = viewer.world.network
  return viewer.world.accounts
    .all()
    .filter(({did, status, signupQueued}) => {
      // The lookup runs from the viewer to the account, so somebody who follows the viewer without
      // being followed back is still suggested.
      const known = did === viewer.did || follows.get(viewer.did, did)
      return !known && !status && !signupQueued && !viewer.isBlockedEitherWay(did)
    })
    .sort((a, b) => follows.to(b.did).size - follows.to(a.did).size)
    .map(({did}) => viewer.person(did))
}

const getProfile = guest(call => {
  const viewer = viewerOf(call)
  return viewer.detailed(viewer.find(call.input.text('actor')).did)
})

const getProfiles = guest(call => {
  const viewer = viewerOf(call)
  const found = call.input.texts('actors', 25).map(actor => call.world.accounts.find(actor))
  // Unknown accounts and those with a status are left out without an error, so the answer can be
  // shorter than the request and must not be matched by position.
  return {profiles: found.flatMap(one => (one && !one.status ? [viewer.detailed(one.did)] : []))}
})

const getSuggestions = account(call => {
  const page = pageBy(suggestions(viewerOf(call)), call.input, ({did}) => did)
  return {actors: page.items, cursor: page.cursor}
})

const searchActors = guest(call => {
  const found = search(viewerOf(call), call.input.textOr('q', ''))
  const page = pageBy(found, call.input, ({did}) => did, 25)
  return {actors: page.items, cursor: page.cursor}
})

const searchActorsTypeahead = guest(call => {
  const found = search(viewerOf(call), call.input.textOr('q', ''))
  return {actors: found.slice(0, call.input.limit(10)).map(({did}) => viewerOf(call).basic(did))}
})

export const actor: Family = {
  'app.zudi.actor.getProfile': getProfile,
  'app.zudi.actor.getProfiles': getProfiles,
  'app.zudi.actor.getSuggestions': getSuggestions,
  'app.zudi.actor.searchActors': searchActors,
  'app.zudi.actor.searchActorsTypeahead': searchActorsTypeahead,
}
