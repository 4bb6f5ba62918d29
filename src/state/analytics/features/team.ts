import {useAnalytics} from '../analytics'

export function useIsZudiTeam(): boolean {
  const {features} = useAnalytics()
  return features.enabled(features.IsZudiTeam)
}
