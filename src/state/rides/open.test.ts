import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {isCourierAsk, isDriverAsk} from '@/lib/assistant/words/work'
import {plateText} from '@/lib/strings/plate'
import {dynamicActivate} from '@/locale/i18n'
import {closeSpineInbox, spineInboxSummons} from '@/state/messages/inbox-island/inbox'
import {driveWithMirvakAsk, openDriveWithMirvak} from './drive-with'
import {openRidePage, setRideDestination, takeRideDestination, takeRideRequest} from './open'

test.each(['en', 'fr', 'ar'] as const)(
  'in "%s" the ask to drive goes to the assistant',
  async language => {
    await dynamicActivate(language)
    const ask = driveWithMirvakAsk(message => i18n._(message))
    expect([isDriverAsk(ask), isCourierAsk(ask)]).toEqual([false, false])
    closeSpineInbox()
    openDriveWithMirvak(message => i18n._(message))
    const {text, hiddenContext} = spineInboxSummons().ask!
    expect([text, hiddenContext?.slice(0, 39)]).toEqual([
      ask,
      'The user tapped "Drive with Mirvak" bec',
    ])
  },
)

test('a destination is taken once, and a request waits beside it', () => {
  closeSpineInbox()
  setRideDestination('Hassan')
  openRidePage('  Agdal ', null, {requestId: 'r'})
  expect([takeRideDestination(), takeRideDestination()]).toEqual(['Agdal', null])
  expect([takeRideRequest(), takeRideRequest()]).toEqual(['r', null])
})

test('a plate keeps its order among Arabic words', () => {
  expect(plateText('60412-ب-1')).toBe('\u206660412-\u200eب\u200e-1\u2069')
})
