import {useIsFocused} from '@react-navigation/native'
import {type ReactNode, useEffect} from 'react'
import {OwnStoreOnlyProvider, setOwnStore} from './stores'

/** Around a room that is always about the own store: whoever comes to it works there again. */
export function OwnStoreRoom({children}: {children: ReactNode}) {
  const isInFront = useIsFocused()
  useEffect(() => {
    if (isInFront) setOwnStore()
  }, [isInFront])
  return <OwnStoreOnlyProvider value={true}>{children}</OwnStoreOnlyProvider>
}
