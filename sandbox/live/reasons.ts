import type {Context} from 'hono'
import {inLanguageOf} from '../http/backend'

/** Why something can't be done in a live just now: the app shows it as it comes. */
const REASONS = {
  live: ['You are live already.', 'Vous êtes déjà en direct.', 'أنت في بث مباشر بالفعل.'],
  removed: [
    'You were removed from this live.',
    'Vous n’avez plus accès à ce direct.',
    'أُخرجت من هذا البث المباشر.',
  ],
  silenced: [
    'You can’t write in this live.',
    'Vous ne pouvez pas écrire dans ce direct.',
    'لا يمكنك الكتابة في هذا البث المباشر.',
  ],
  closed: [
    'The chat of this live is closed.',
    'La discussion de ce direct est fermée.',
    'محادثة هذا البث المباشر مغلقة.',
  ],
  length: [
    'Write 1 to 200 characters.',
    'Écrivez de 1 à 200 caractères.',
    'اكتب من حرف واحد إلى 200 حرف.',
  ],
  unwanted: [
    'One of these words is not wanted here.',
    'L’un de ces mots n’est pas accepté ici.',
    'إحدى هذه الكلمات غير مقبولة هنا.',
  ],
  unasked: [
    'Nobody can ask to join at the moment.',
    'Personne ne peut demander à participer pour le moment.',
    'لا يمكن لأحد أن يطلب الانضمام حاليًا.',
  ],
  full: [
    'There is no more room for guests.',
    'Il n’y a plus de place pour d’autres invités.',
    'لم يبق مكان لضيوف آخرين.',
  ],
} as const

export const reasonFor = (c: Context, reason: keyof typeof REASONS) =>
  inLanguageOf(c, REASONS[reason])
