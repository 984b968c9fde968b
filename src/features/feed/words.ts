// A post's words, where several fields may hold them.
import type { Post } from '@/api/posts'
import { bareText } from '@/common/bareText'

export const writerOf = ({ userNickName, nickName }: Pick<Post, 'userNickName' | 'nickName'>) =>
  userNickName || nickName || ''
/** Which post it is, for a question about it. */
export const wordsOf = ({ title, content }: Pick<Post, 'title' | 'content'>) => title || bareText(content).trim()
