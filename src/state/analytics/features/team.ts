import {Features, useGate} from './gates'

/** For tools that only the makers see; the app has none. */
export const useIsZudiTeam = () => useGate(Features.IsZudiTeam)
