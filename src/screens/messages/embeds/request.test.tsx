import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {MIRVAK_API_URL} from '@/env'
import {type MessageChat, MessageChatProvider} from '../message/context'
import {ImageMessage} from './ImageEmbed'
import type {Media} from './media'

vi.mock('expo-image', () => ({
  Image: ({source}: {source: {uri: string}}) => <img alt="fetched" src={source.uri} />,
}))
vi.mock('@react-navigation/native', async load => ({
  ...(await load<object>()),
  useNavigation: () => ({isFocused: () => true}),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

const FOREIGN = 'https://stranger.example/who-looks.jpg'
const OWN = new URL('/files/photo.jpg', MIRVAK_API_URL).href
const CHAT = {backend: 'mirvak', userDid: 'did:plc:me', members: []} as unknown as MessageChat

function show(media: Media, isRequest: boolean) {
  const corners = {} as never
  render(
    <I18nProvider i18n={i18n}>
      <MessageChatProvider value={{...CHAT, isRequest}}>
        <ImageMessage media={media} file={{url: media.url}} corners={corners} isPending={false} />
      </MessageChatProvider>
    </I18nProvider>,
  )
  return screen.queryAllByAltText('fetched').length > 0
}

test.each([
  ['a photo on a stranger’s server, in a request', {url: FOREIGN, isLocal: false}, true, false],
  ['one that lies with us', {url: OWN, isLocal: false}, true, true],
  ['one that is being sent', {url: 'file:///photo.jpg', isLocal: true}, true, true],
  ['any, once the chat was accepted', {url: FOREIGN, isLocal: false}, false, true],
])('%s: %o, a request %s, is fetched unasked %s', (_, media, isRequest, isFetched) => {
  expect(show(media, isRequest)).toBe(isFetched)
})

test('a press fetches a stranger’s photo', () => {
  show({url: FOREIGN, isLocal: false}, true)
  fireEvent.click(screen.getByRole('button', {name: 'Load the photo'}))
  expect(screen.getByAltText('fetched').getAttribute('src')).toBe(FOREIGN)
  expect(screen.queryByRole('button', {name: 'Load the photo'})).toBeNull()
})
