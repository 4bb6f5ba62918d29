import {useAnalytics} from '../analytics'

/** For tools that only the makers see; the app has none. */
export function useIsZudiTeam(): boolean {
  const {features} = useAnalytics()
  return features.enabled(features.IsZudiTeam)
}
