/*
 * Lets somebody set who may reply to and quote their future posts. The stored rules are turned
 * into the form's own shapes, the edits are laid over them, and saving turns the result back into
 * rules. Edits live in a kept form under a fixed key, so what is displayed is always the edit if
 * there is one, else the stored value.
 */
import {useLingui} from '@lingui/react/macro'
import type {Postgate} from '@/atproto/lexicon/feed'
import {isSame} from '@/base/same'
import {useLeave} from '@/components/forms/useLeave'
import {useWhileSaving} from '@/components/forms/useWhileSaving'
import {PostInteractionSettingsForm} from '@/components/posts/interaction-settings/PostInteractionSettingsForm'
import {MirvakSettingsScreen, SettingsNoteText} from '@/components/settings/settings-kit'
import {WithPreferences} from '@/components/settings/settings-kit/WithPreferences'
import * as Toast from '@/components/Toast'
import {isSameChoice} from '@/lib/posts/interaction-choices'
import {createPostgateRecord} from '@/lib/posts/who-may-quote'
import {
  type ThreadgateAllowUISetting,
  threadgateAllowUISettingToAllowRecordValue,
  threadgateRecordToAllowUISetting,
} from '@/lib/posts/who-may-reply'
import {useOpenForm} from '@/state/kept-forms'
import type {UsePreferencesQueryResponse} from '@/state/queries/preferences/defaults'
import {usePostInteractionSettingsMutation} from '@/state/queries/preferences/mutations'

export function PostInteractionSettingsScreen() {
  const {t} = useLingui()
  return (
    <MirvakSettingsScreen title={t`Who can join in`} testID="postInteractionSettings">
      <WithPreferences rows={4}>
        {({postInteractionSettings}) => <Defaults stored={postInteractionSettings} />}
      </WithPreferences>
    </MirvakSettingsScreen>
  )
}

/**
 * Holds the edits alone. A missing field means that part was not touched and the stored value
 * shows through.
 */
interface Chosen {
  settings?: ThreadgateAllowUISetting[]
  postgate?: Postgate
}

/**
 * A single constant, so the form gets the same empty object on every render.
 */
const NOTHING: Chosen = {}

function Defaults({stored}: {stored: UsePreferencesQueryResponse['postInteractionSettings']}) {
  const {t} = useLingui()
  // What was not touched follows what is stored: that can come late, or from another phone.
  const {form, change, discard} = useOpenForm<Chosen>('who may join in', NOTHING)
  const before = threadgateRecordToAllowUISetting({allow: stored.threadgateAllowRules})
  const settings = form.settings ?? before
  // The post is left empty because these defaults belong to no post; just the embedding rules are
  // used from this record.
  const gate = createPostgateRecord({post: '', embeddingRules: stored.postgateEmbeddingRules})
  const postgate = form.postgate ?? gate
  const {mutateAsync: save, isPending} = usePostInteractionSettingsMutation({
    onError: error => Toast.showError(error),
  })
  // Compares with what is stored, not with whether the form was touched: choosing another option
  // and then going back counts as no change. After a save it turns false once `stored` holds the
  // same choice.
  const hasChanged =
    !isSameChoice(settings, before) || !isSame(postgate.embeddingRules, gate.embeddingRules)
  const whileSaving = useWhileSaving()
  const words = {message: t`What you have changed will be lost.`, stay: t`Stay`}
  // While a save is running the guard uses the texts for that case instead of the warning about
  // lost changes.
  useLeave(hasChanged, discard, isPending ? whileSaving : words)
  // On a failed save the mutation's onError shows the message. The empty second handler only keeps
  // the rejection from going unhandled, and the edits stay in the form for another try.
  return (
    <>
      <SettingsNoteText>
        {t`This applies to the posts that you write from now on. Each of them can have its own settings.`}
      </SettingsNoteText>
      <PostInteractionSettingsForm
        ofNewPosts
        threadgateAllowUISettings={settings}
        onChangeThreadgateAllowUISettings={settings => change({settings})}
        postgate={postgate}
        onChangePostgate={postgate => change({postgate})}
        isSaving={isPending}
        onSave={() =>
          void save({
            threadgateAllowRules: threadgateAllowUISettingToAllowRecordValue(settings),
            postgateEmbeddingRules: postgate.embeddingRules ?? [],
          }).then(
            () => Toast.show(t`Saved`, {type: 'success'}),
            () => undefined,
          )
        }
      />
    </>
  )
}
