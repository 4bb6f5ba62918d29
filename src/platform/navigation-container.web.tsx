import {NavigationContainer as Container} from '@react-navigation/native'
import type {ComponentProps} from 'react'

/** A browser's stacks ask the whole one how to write links. */
export const NavigationContainer = (props: ComponentProps<typeof Container>) => (
  <Container {...props} documentTitle={{enabled: false}} />
)
