import {Button, ButtonText} from '@/components/Button/Button'
import {DraftItem} from '@/components/composer/drafts/DraftItem'
import {DraftsDialog} from '@/components/composer/drafts/DraftsDialog'
import {useDialogControl} from '@/components/Dialog'
import type {DraftSummary} from '@/state/composer/drafts/summary'
import {LanguageSuggestionButton} from '../composer/settings/SuggestedLanguage'
import {useSay} from './pieces'

const meta = {
  isOriginatingDevice: true,
  postCount: 1,
  replyCount: 0,
  hasMedia: false,
  hasMissingMedia: false,
  mediaCount: 0,
  hasQuotes: false,
  quoteCount: 0,
}

/** What is kept for later, and the row that asks for a post's language. */
export function Drafts() {
  const say = useSay()
  const control = useDialogControl()
  const at = new Date(Date.now() - 7_200_000).toISOString()
  const draft = (id: string, text: string, part: Partial<DraftSummary['meta']> = {}) => ({
    id,
    createdAt: at,
    updatedAt: at,
    draft: {deviceName: 'Pixel 8', posts: []},
    posts: [{id: 'post-0', text, images: [{localPath: 'image:x', altText: '', exists: false}]}],
    meta: {...meta, ...part},
  })
  const rows = [
    draft('one', say('The first boats are back.', 'عادت أولى القوارب.')),
    draft(
      'thread',
      say('What a morning market teaches you, in three parts', 'ما يعلّمك إياه السوق'),
      {
        postCount: 3,
        hasMissingMedia: true,
        isOriginatingDevice: false,
      },
    ),
    draft('opening', ''),
  ]
  const nothing = () => {}
  return (
    <>
      <Button
        label={say('Drafts', 'المسودات')}
        color="secondary"
        size="small"
        onPress={control.open}
      >
        <ButtonText>{say('Drafts', 'المسودات')}</ButtonText>
      </Button>
      <DraftsDialog control={control} onSelect={async () => {}} />
      {rows.map((row, index) => (
        <DraftItem
          key={row.id}
          draft={row}
          isFirst={index === 0}
          isOpening={row.id === 'opening'}
          disabled={false}
          onPress={nothing}
          onMenu={nothing}
        />
      ))}
      <LanguageSuggestionButton
        label={say('Are you writing in Français?', 'هل تكتب بـ Français؟')}
        value="fr"
        onAccept={nothing}
      />
    </>
  )
}
