import {Provider, RedirectOverlay} from '@/components/age/network/RedirectOverlay'
import {getStartLink} from '@/shell/deep-links/start-link'

/** Receives people who come back from the check of their age. */
export const AgeCheckReturn = () => (
  <Provider getStartLink={getStartLink}>
    <RedirectOverlay />
  </Provider>
)
