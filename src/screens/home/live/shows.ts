import {useLiveStreamsQuery} from '@/state/live/queries/streams'
import {useFoundPeople} from '@/state/search/found-people'

/** Who is on the air now, without those whom the reader keeps out of lists. */
export function useLiveShows(isActive = true) {
  const {data = [], isLoading, isError, refetch} = useLiveStreamsQuery({}, {enabled: isActive})
  const hosts = data.map(({broadcasterDid: did}) => ({did, handle: '', displayName: ''}))
  const {people, isLoading: isMeeting} = useFoundPeople(hosts)
  const shows = data.flatMap(stream => {
    const host = people.find(({user}) => user.did === stream.broadcasterDid)
    return host ? [{stream, host}] : []
  })
  return {
    shows,
    // A host who has just begun is met while the others stay.
    isLoading: isLoading || (isMeeting && !shows.length),
    isError: isError && !data.length,
    refetch,
  }
}
