import {useQuery} from '@tanstack/react-query'
import type {Point} from '@/lib/places/geocode'
import {labelAt} from '@/lib/places/here'

/** What the phone's own maps call a point; empty where they have no words for it. */
export function usePointWords(at?: Point) {
  const {data: words = '', isLoading} = useQuery({
    queryKey: ['point-words', at?.lat, at?.lng],
    queryFn: () => labelAt(at!, ''),
    enabled: !!at,
    gcTime: 0,
  })
  return {words, isLoading}
}
