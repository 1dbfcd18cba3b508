/*
 * Lists poses, clothes, hairstyles and seasons, each numbered from 0 in order, so inserting a
 * member shifts those after it.
 */
#pragma once

namespace Tovrik::Wrenfold {

enum class CharacterPose { Default, Studying, Bath };
enum class CharacterClothing { Standard, Red, Blue, Green };
enum class CharacterHairstyle { Standard, Variety1, Variety2, Variety3, Variety4, Variety5 };

/// The global property "Season".
enum class Season { Summer, Autumn, Winter, Spring };

}  // namespace Tovrik::Wrenfold
