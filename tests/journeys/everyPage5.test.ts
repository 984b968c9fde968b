/*
 * Hands visitPages index 5, the last below the count 6.
 */
import { visitPages } from './visits'

visitPages(5, 6)
